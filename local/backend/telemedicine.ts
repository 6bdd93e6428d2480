import { addMinutes } from 'date-fns';
import { recordKind } from './records.ts';

/** Calls from the telemedicine centre. */
export const callBacks = recordKind('TELEMEDICINE_APPOINTMENT', ({ dateTime }, { profile }) => ({
  estimatedTimeFrameStart: dateTime,
  estimatedTimeFrameEnd: addMinutes(dateTime, 30).toISOString(),
  transmitDataKuravo: false,
  assessmentTokenId: null,
  language: profile.language.toUpperCase(),
  userCallType: 'Telefon',
  phoneNumber: profile.phoneNumber ?? '',
  commentary: '',
  consentThirdParty: true,
}));
