import { formatPhoneNumber } from '@vylo/core/texts/string-utils';
import type { AssistanceCase } from '../public/assistance-case';

/** Whether a call that is still to come goes to a number that the user has given up since. */
export const hasOldNumber = (
  { estimatedTimeFrameEnd, phoneNumber }: AssistanceCase,
  current: string | null | undefined,
): boolean =>
  Boolean(current) &&
  formatPhoneNumber(phoneNumber) !== formatPhoneNumber(current ?? '') &&
  new Date(estimatedTimeFrameEnd) > new Date();
