type Conditions = string | null | undefined;

const listOf = (conditions: Conditions): string[] => conditions?.split(',').filter(Boolean) ?? [];

/** What is stored now, with only the changes that were made here to what was known here. */
export function mergeConditions(stored: Conditions, known: Conditions, changed: Conditions): string {
  const [before, after] = [listOf(known), listOf(changed)];
  const kept = listOf(stored).filter((condition) => after.includes(condition) || !before.includes(condition));
  const added = after.filter((condition) => !before.includes(condition));
  return [...new Set([...kept, ...added])].join(',');
}
