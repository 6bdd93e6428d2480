/** The same moment on every device, for a month such as "2025-04". */
export const startOfMonth = (month: string): string => `${month}-01T00:00:00.000Z`;
