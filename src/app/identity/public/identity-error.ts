/** What went wrong at the identity service. The client's own errors may carry tokens, and errors are logged. */
export class IdentityError extends Error {
  /** The service's code, such as "invalid_grant". */
  readonly error: string | undefined;

  constructor(cause: unknown) {
    const { message, error } = cause as { message?: string; error?: string };
    super(message);
    this.name = 'IdentityError';
    this.error = error;
  }
}

const INVALID_SESSION_ERRORS: unknown[] = ['invalid_grant', 'missing_refresh_token'];

/** Whether the refresh token is gone or refused: only a new login helps. */
export const isSessionLost = (error: unknown): boolean =>
  INVALID_SESSION_ERRORS.includes((error as { error?: unknown } | undefined)?.error);
