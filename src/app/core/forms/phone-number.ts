/**
 * "076 123 45 67" and "+41 (0)76 123 45 67" as the servers take them: "+41761234567". Fields begin with "+41",
 * so that a whole number may stand behind it, typed from habit or pasted.
 */
export const toPhoneNumber = (typed: string): string =>
  typed
    // In brackets it is for calls within the country only.
    .replace(/(\d[^\d(]*)\(0\)/, '$1')
    .replace(/[^+\d\p{L}]/gu, '')
    .replace(/^\+41(?=[+0])/, '')
    .replace(/^00/, '+')
    .replace(/^0/, '+41')
    // Written from habit, also for the neighbours' numbers. Italian ones keep it.
    .replace(/^(\+(?:33|4[139]))0/, '$1');
