const MAX_LENGTH = 254;
const MAX_NAME_BYTES = 64;

const ATOM = /^[\w!#$%&'*+/=?^`{|}~\u00a1-\uffff-]+$/;
const QUOTED = /^"(?:[^"\\\r\n]|\\.)*"$/;
const DOMAIN_LABEL = /^[\p{L}\d](?:[\p{L}\d-]{0,61}[\p{L}\d])?$/u;
const TOP_LEVEL = /^(?:\p{L}{2,}|xn--[a-z\d-]+)$/iu;

/** Whether a text can be an e-mail address; whether anybody reads it, only a message can tell. */
export function isEmailAddress(text: string): boolean {
  const at = text.lastIndexOf('@');
  const name = text.slice(0, at);
  const domain = text.slice(at + 1).split('.');
  return (
    at > 0 &&
    text.length <= MAX_LENGTH &&
    new TextEncoder().encode(name).length <= MAX_NAME_BYTES &&
    (QUOTED.test(name) || name.split('.').every((atom) => ATOM.test(atom))) &&
    domain.length > 1 &&
    domain.every((label) => DOMAIN_LABEL.test(label)) &&
    TOP_LEVEL.test(domain.at(-1) ?? '')
  );
}
