import { VavurErrorCode } from '@vylo/profile/public/vavur';

type ErrorCode = VavurErrorCode | null | undefined;

const { DATA_MISMATCH, EXPIRED_CARD, INVALID_CARD, NOT_BASIC, NO_RESULT } = VavurErrorCode;

/** To the user these are one: something that was entered is wrong. */
const WRONG_INPUT: readonly ErrorCode[] = [NO_RESULT, DATA_MISMATCH, INVALID_CARD];
const FIXABLE: readonly ErrorCode[] = [...WRONG_INPUT, EXPIRED_CARD, NOT_BASIC];

/** With other details the next attempt may succeed. */
export const isFixableError = (code: ErrorCode): boolean => FIXABLE.includes(code);

export const isDifferentError = (one: ErrorCode, other: ErrorCode): boolean =>
  one !== other && !(WRONG_INPUT.includes(one) && WRONG_INPUT.includes(other));
