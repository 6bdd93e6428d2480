/** What the error reports show: titled with the message that was logged, caused by what was logged with it. */
export class CustomError extends Error {
  override readonly cause?: Error;

  constructor(message: string, options: { cause?: unknown } = {}) {
    super(message);
    this.name = 'CustomError';
    const { cause } = options;
    if (cause !== undefined) this.cause = cause instanceof Error ? cause : new Error(toText(cause));
  }

  /** The innermost cause, or the error itself when it has none. */
  getRootCause(): Error {
    if (!this.cause) return this;
    return this.cause instanceof CustomError ? this.cause.getRootCause() : this.cause;
  }
}

function toText(value: unknown): string {
  try {
    return JSON.stringify(value);
  } catch {
    return String(value);
  }
}
