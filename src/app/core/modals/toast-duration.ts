/** Milliseconds. */
export const ToastDuration = { STANDARD: 3000, LONG: 6000 } as const;
export type ToastDuration = (typeof ToastDuration)[keyof typeof ToastDuration];
