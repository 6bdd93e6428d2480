/** Some servers leave out what has no value, others write null: inside the app it is missing. Lists keep their length. */
export function withoutNulls(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(withoutNulls);
  if (typeof value !== 'object' || value === null) return value;
  // A plain loop: an answer may have megabytes.
  const fields: Record<string, unknown> = {};
  for (const [name, field] of Object.entries(value)) if (field !== null) fields[name] = withoutNulls(field);
  return fields;
}
