import { HttpErrorResponse } from '@angular/common/http';

/** Why the backend refuses something, where it says so. Trying again may not help then. */
export function refusalCode(error: unknown): unknown {
  const body: unknown = error instanceof HttpErrorResponse ? error.error : null;
  return typeof body === 'object' && body !== null && 'code' in body ? body.code : undefined;
}
