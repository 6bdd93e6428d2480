/** What the identity service accepts. The backend asks the same when an e-mail address changes. */
const COMMON_PASSWORDS = ['password', 'passwort', '12345678', '123456789', 'qwertzuiop', 'motdepasse'];

export const isEmail = (email: string) => /^[^\s@]+@[^\s@]+\.[^\s@.]{2,}$/.test(email);

export const isCommonPassword = (password: string) => COMMON_PASSWORDS.includes(password.toLowerCase());
export const isPassword = (password: string) => password.length >= 8 && !isCommonPassword(password);

/** "+" and digits; undefined when no SMS can reach it. Numbers ending in seven zeros belong to nobody. */
export function toPhoneNumber(typed: string): string | undefined {
  const digits = typed
    .replace(/[\s()/.-]/g, '')
    .replace(/^00/, '+')
    .replace(/^0/, '+41');
  const isReachable = /^\+(417[4-9]\d{7}|(?!41)[1-9]\d{7,14})$/.test(digits) && !digits.endsWith('0000000');
  return isReachable ? digits : undefined;
}

/** Only the last digits show who a code went to. */
export const maskPhoneNumber = (phone: string) => `${'•'.repeat(phone.length - 4)}${phone.slice(-4)}`;
