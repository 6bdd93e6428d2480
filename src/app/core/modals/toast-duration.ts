/** Milliseconds. */
export const ToastDuration = { STANDARD: 4000, LONG: 8000 } as const;
export type ToastDuration = (typeof ToastDuration)[keyof typeof ToastDuration];
