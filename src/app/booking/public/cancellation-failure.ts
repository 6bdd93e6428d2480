import { isRefused } from '@vylo/core/request/is-refused';

/** After a clear "no", such as one that comes too late, another try would not help. */
export type CancellationFailure = 'refused' | 'failed';

export const toCancellationFailure = (error: unknown): CancellationFailure =>
  isRefused(error) ? 'refused' : 'failed';
