/** Whether the stored record holds a change. What is undefined was never sent. */
export function isSaved(change: object, stored: object | null | undefined): boolean {
  const held = new Map(Object.entries(stored ?? {}));
  return Object.entries(change).every(([field, value]: [string, unknown]) => {
    const now: unknown = held.get(field);
    if (value === undefined) return true;
    return isRecord(value) ? isSaved(value, isRecord(now) ? now : null) : isSame(value, now);
  });
}

const isRecord = (value: unknown): value is object => typeof value === 'object' && value !== null;

/** The identity service keeps e-mail addresses in small letters. */
const isSame = (one: unknown, other: unknown): boolean => simplify(one) === simplify(other);
const simplify = (value: unknown): unknown =>
  typeof value === 'string' ? value.toLowerCase() : (value ?? null);
