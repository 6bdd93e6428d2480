import type { HttpErrorResponse } from '@angular/common/http';
import type { Translations } from '@vylo/core/texts/translations';

/** Why the backend refuses a change of the account. */
export const AccountErrorCode = {
  PASSWORD_TOO_COMMON: 'PASSWORD_TOO_COMMON',
  EMAIL_ALREADY_EXISTS: 'EMAIL_ALREADY_EXISTS',
  INVALID_EMAIL_ADDRESS: 'INVALID_EMAIL_ADDRESS',
} as const;

/** The identity service's own word. */
const WRONG_PASSWORD = 'invalid_grant';

export function mapAccountErrorMessage({ error }: HttpErrorResponse, { auth, common }: Translations): string {
  const messages = new Map<unknown, string>([
    [AccountErrorCode.PASSWORD_TOO_COMMON, auth.error.passwordTooCommon],
    [AccountErrorCode.EMAIL_ALREADY_EXISTS, auth.error.emailAlreadyExists],
    [AccountErrorCode.INVALID_EMAIL_ADDRESS, common.form.error.email],
    [WRONG_PASSWORD, auth.error.wrongPassword],
  ]);
  const { code, error: reason } = (error ?? {}) as { code?: unknown; error?: unknown };
  return messages.get(code ?? reason) ?? common.error.actionFailed;
}
