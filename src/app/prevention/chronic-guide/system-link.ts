/** The phone itself calls and writes; the browser inside the app can't. */
export const isSystemLink = (link: string): boolean => /^(tel|mailto):/i.test(link);
