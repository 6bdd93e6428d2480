/** What decisions read and give, by name. */
export type DecisionValues = Record<string, unknown>;

const isRecord = (value: unknown): value is DecisionValues =>
  typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype;

/** "High Blood" reads `highBlood`. */
export const inputVariableName = (expression: string): string =>
  expression.charAt(0).toLowerCase() + expression.slice(1).replace(/\s/g, '');

/** Writes to `a.b` what stands below a, and adds to what is a list. */
export function writePath(record: DecisionValues, path: string, value: unknown): DecisionValues {
  const [head = '', ...rest] = path.split('.');
  const known = record[head];
  if (rest.length > 0) record[head] = writePath(isRecord(known) ? known : {}, rest.join('.'), value);
  else if (Array.isArray(known)) known.push(value);
  else record[head] = value;
  return record;
}

/** Several results become one list for each name. */
export function mergeDecisionResult(
  target: DecisionValues,
  source: DecisionValues | readonly DecisionValues[],
  isOneOfSeveral = false,
): void {
  if (Array.isArray(source)) {
    for (const each of source as readonly DecisionValues[]) mergeDecisionResult(target, each, true);
    return;
  }
  for (const [name, value] of Object.entries(source)) {
    const known = target[name];
    if (Array.isArray(known)) target[name] = [...known, ...[value ?? []].flat()];
    else if (isRecord(value)) {
      const below = isRecord(known) ? known : {};
      target[name] = below;
      mergeDecisionResult(below, value, isOneOfSeveral);
    } else target[name] = isOneOfSeveral ? [value] : value;
  }
}
