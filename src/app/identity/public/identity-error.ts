/** What went wrong at the identity service. The client's own errors may carry tokens, and errors are logged. */
export class IdentityError extends Error {
  /** The service's code, such as "invalid_grant", or else the name of the browser's error. */
  readonly error: string | undefined;

  constructor(cause: unknown) {
    const { message, name, error = name } = cause as { message?: string; name?: string; error?: string };
    super(message);
    this.name = 'IdentityError';
    this.error = error;
  }
}

const INVALID_SESSION_ERRORS: unknown[] = ['invalid_grant', 'missing_refresh_token'];

/** Whether the refresh token is gone or refused: only a new login helps. */
export const isSessionLost = (error: unknown): boolean =>
  INVALID_SESSION_ERRORS.includes((error as { error?: unknown } | undefined)?.error);
