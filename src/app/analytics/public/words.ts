/** For tables whose cells hold many names. */
export const words = (text: string): string[] => text.trim().split(/\s+/);
