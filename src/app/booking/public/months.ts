/** The same moment on every device, for a month such as "2025-04". */
export const startOfMonth = (month: string): string => `${month}-01T00:00:00.000Z`;

/** Such as "2025-04"; 0 is the present one. */
export function monthFromNow(months: number): string {
  const now = new Date();
  return new Date(Date.UTC(now.getUTCFullYear(), now.getUTCMonth() + months)).toISOString().slice(0, 7);
}
