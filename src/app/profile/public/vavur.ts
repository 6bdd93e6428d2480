import type { BasicInsurance } from './user-profile';

/** Answers of VAVUR, the registry of insurance cards. */

export const VavurErrorCode = {
  NO_RESULT: 'NO_RESULT',
  MULTIPLE_RESULTS: 'MULTIPLE_RESULTS',
  /** The insurer does not take part. */
  NOT_SUPPORTED: 'NOT_SUPPORTED',
  INVALID_CARD: 'INVALID_CARD',
  /** A new card replaced this one; the result holds the new card's record. */
  EXPIRED_CARD: 'EXPIRED_CARD',
  /** Insurer, card number and birth date do not belong together. */
  DATA_MISMATCH: 'DATA_MISMATCH',
  NOT_BASIC: 'NOT_BASIC',
  UNKNOWN: 'UNKNOWN',
} as const;
export type VavurErrorCode = (typeof VavurErrorCode)[keyof typeof VavurErrorCode];

/** A request that succeeded may still carry an error. */
export interface VavurLoadResult {
  data: BasicInsurance | null;
  error: { code: VavurErrorCode; description: string; returnMessage: string | null } | null;
}
