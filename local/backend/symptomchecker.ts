import { say } from '../texts.ts';
import { recordKind } from './records.ts';

const KNEE_PAIN = {
  de: 'Kniebeschwerden',
  fr: 'Douleurs au genou',
  it: 'Dolori al ginocchio',
  en: 'Knee pain',
};

export const assessments = recordKind('ASSESSMENT', ({ id, dateTime }, { profile }) => ({
  createDate: dateTime,
  symptomName: say(KNEE_PAIN, profile.language),
  forOther: false,
  patientName: [profile.firstName, profile.lastName].join(' '),
  gender: profile.gender ?? undefined,
  birthDate: profile.birthdate ?? undefined,
  decisionCode: 'doctor.today',
  token: `token-${id}`,
  extensions: { timeFrameStatus: 'not-eligible' },
}));
