import { environment } from '@vylo/core/settings/environment';
import { formatPhoneNumber } from '@vylo/core/texts/string-utils';
import { textAt } from '@vylo/core/texts/texts';
import type { BasicInsurance } from '@vylo/profile/public/user-profile';
import { TEXTS } from '../../../testing/app';
import type { AssessmentDetail, TimeFrameStatus } from '../public/assessment-detail';
import { resolveAdvice } from './advice';
import { adviceButtons } from './advice-buttons';

const practice = { gkProviderId: 'see', gkProviderInfo: 'Praxis <b>See</b>' };
const tessan = (modelId?: string): BasicInsurance => ({ insurerId: '8', modelId });
const duromel = (modelId: string): BasicInsurance => ({ insurerId: '1580', modelId });
const insurances: Partial<Record<string, BasicInsurance>> = {
  tessan: tessan(),
  'tessan.1': tessan('1'),
  'tessan.2+': { ...tessan('2'), ...practice },
  'tessan.3': tessan('3'),
  'tessan.3-': { ...tessan('3'), customerId: '7' },
  'tessan.5': tessan('5'),
  'tessan.99': tessan('99'),
  'duromel.1': duromel('1'),
  'duromel.2+': { ...duromel('2'), ...practice },
  'duromel.4': duromel('4'),
  'duromel.5': duromel('5'),
  'duromel.99': duromel('99'),
  'duromel.3': { ...duromel('3'), productId: '13' },
  ostrel: { insurerId: 'ostrel' },
  medgate: { insurerId: '1560' },
  noProvider: { insurerId: '1402' },
};

function assessment(outcome: string, timeFrameStatus?: TimeFrameStatus): AssessmentDetail {
  const [place = '', urgency = ''] = outcome.toUpperCase().split('.');
  return {
    id: 'mine',
    token: 'token',
    createDate: '2026-03-05T23:30:00Z',
    extensions: { timeFrameStatus, timeFrame: { doctorName: 'Dr. Frei' } },
    assessment: {
      decisions: {
        decisionItem1: { decisionCode: urgency },
        decisionItems2: [{ decisionCode: place }, { decisionCode: 'AMBULANCE' }],
      },
    },
  };
}

const { titles, recommendationTexts } = TEXTS.symptomchecker.result;
/** What stands before the first name or link that is filled in. */
const beginningOf = (key: string) => textAt(recommendationTexts.customerTexts, key)?.split(/\W*(?:#|<a)/)[0];

/** Who, after what, with which time frame: the text, then the buttons. A dash stands for none. */
const CASES = `
  tessan.5    doctor.today          eligible      tessan.telmed.doctorTimeFrame.eligible       BOOK_TIME_FRAME
  tessan.5    doctor.today          booked        tessan.telmed.doctorTimeFrame.booked         BOOK_TIME_FRAME_DISABLED MY_TESSAN
  tessan.99   doctor.later          expired       tessan.telmed.doctorTimeFrame.expired        SYMPTOM_CHECKER CALL_TELMED
  tessan.99   hospital.today        eligible      tessan.quadrix.emergencyTimeFrame.eligible   BOOK_EMERGENCY_TIME_FRAME
  tessan.99   ambulance.emergency   eligible      tessan.quadrix.emergencyTimeFrame.eligible   BOOK_EMERGENCY_TIME_FRAME
  tessan.5    hospital.today        booked        tessan.telmed.emergencyTimeFrame.booked      BOOK_EMERGENCY_TIME_FRAME_DISABLED MY_TESSAN
  tessan.5    hospital.emergency    -             tessan.telmed.emergency                      BOOK_KURAVO_CALLBACK CALL_TELMED
  tessan.1    callcenter.later      not-eligible  tessan.standard.callCenterEmergency          BOOK_KURAVO_CALLBACK CALL_TELMED
  tessan.3    doctor.today          not-eligible  tessan.hmo.doctor.gkNotLoaded                LOAD_GATEKEEPER BOOK_KURAVO_CALLBACK CALL_TELMED
  tessan.3-   callcenter.today      not-eligible  tessan.hmo.telmed.gkLoaded                   BOOK_KURAVO_CALLBACK CALL_TELMED
  tessan.3-   hospital.today        not-eligible  tessan.hmo.emergency.gkLoaded
  tessan.2+   doctor.immediately    not-eligible  tessan.homeDoctor.doctor.gkLoaded            GATEKEEPER CALL_TELMED
  tessan.2+   selfcare.later        not-eligible  -
  tessan      unclear.unclear       not-eligible  tessan.noModel.all
  duromel.1   hospital.today        -             -
  duromel.1   hospital.immediately  -             -                                            CALL_EMERGENCY
  duromel.1   ambulance.immediately -             -
  duromel.2+  doctor.later          -             duromel.homeDoctor.callCenter.gkLoaded       GATEKEEPER BOOK_KURAVO_CALLBACK DOCTOR_CHAT
  duromel.5   hospital.immediately  -             duromel.telmed.emergency                     CALL_EMERGENCY REPORT_EMERGENCY_TREATMENT
  duromel.99  callcenter.today      -             duromel.plexicor.callCenterDoctorHospitalEmergency BOOK_KURAVO_CALLBACK CALL_TELMED DOCTOR_CHAT
  duromel.2+  hospital.immediately  -             duromel.homeDoctor.hospital.gkLoaded         CALL_EMERGENCY GATEKEEPER
  duromel.4   pharmacy.later        -             duromel.noModel.default                      SEARCH_PHARMACY
  duromel.3   callcenter.later      -             duromel.hmo.callCenterLater.gkNotLoaded      OSTREL_HOTLINE
  ostrel      callcenter.today      -             duromel.hmo.callCenterToday.gkNotLoaded      OSTREL_HOTLINE
  ostrel      hospital.today        -             duromel.hmo.hospital.gkNotLoaded             LOAD_GATEKEEPER
  medgate     callcenter.today      -             nonVylo.all.DEFAULT                          CALL_OTHER_TELMED_PROVIDER
  medgate     selfcare.later        -             -
  noProvider  callcenter.today      -             nonVylo.all.DEFAULT
  nobody      doctor.today          -             nonVylo.all.DEFAULT                          SEARCH_DOCTOR
  medgate     doctor.today          eligible      nonVylo.all.DEFAULT                          SEARCH_DOCTOR
  medgate     hospital.today        eligible      nonVylo.all.DEFAULT                          BOOK_EMERGENCY_TIME_FRAME
  tessan.1    doctor.today          booked        tessan.standard.doctor                       SEARCH_DOCTOR BOOK_KURAVO_CALLBACK CALL_TELMED
  tessan.1    doctor.immediately    not-eligible  tessan.standard.doctor                       SEARCH_DOCTOR CALL_TELMED
  tessan.5    doctor.today          not-eligible  tessan.telmed.doctor                         CALL_TELMED BOOK_KURAVO_CALLBACK SEARCH_DOCTOR
  tessan.5    doctor.immediately    not-eligible  tessan.telmed.doctor                         CALL_TELMED SEARCH_DOCTOR
  tessan.5    doctor.immediately    new-word      tessan.telmed.doctor                         CALL_TELMED SEARCH_DOCTOR
  tessan      doctor.later          not-eligible  tessan.noModel.all                           CALL_TELMED SEARCH_DOCTOR
  nobody      hospital.some-day     -             -
  nobody      doctor.emergency      -             nonVylo.all.DEFAULT
  nobody      callcenter.emergency  -             nonVylo.all.DEFAULT
  nobody      callcenter.immediately -            nonVylo.all.DEFAULT                          SEARCH_DOCTOR
  nobody      pharmacy.immediately  -             nonVylo.all.DEFAULT                          SEARCH_DOCTOR
`;

const readCase = (line: string) => {
  const [who = '', outcome = '', status = '', text = '', ...buttons] = line.trim().split(/\s+/);
  return { who, outcome, status, text, buttons };
};

it.each(CASES.trim().split('\n').map(readCase))(
  'advises $who after $outcome ($status)',
  ({ who, outcome, status, text, buttons }) => {
    const timeFrameStatus = status === '-' ? undefined : (status as TimeFrameStatus);
    const advice = resolveAdvice(assessment(outcome, timeFrameStatus), insurances[who], TEXTS);
    expect(advice.buttons).toEqual(buttons);
    if (text === '-') expect(advice.text).toBe('');
    else expect(advice.text).toContain(beginningOf(text));
  },
);

it('fills in until when, who and where', () => {
  const textFor = (insurance: BasicInsurance, status?: TimeFrameStatus) =>
    resolveAdvice(assessment('doctor.today', status), insurance, TEXTS).text;
  expect(textFor(tessan('5'), 'eligible')).toContain('(bis 09.03.2026, 00:30)');
  expect(textFor(tessan('5'), 'booked')).toContain('Dr. Frei');
  expect(textFor({ ...tessan('2'), ...practice })).toContain(
    '<a href="/doctor/list/see">Praxis &lt;b&gt;See&lt;/b&gt;</a>',
  );
  // The insurer's data name none.
  expect(textFor({ ...tessan('2'), customerId: '7' })).toContain('in Ihre Hausarztpraxis. Braucht es mehr,');
  expect(textFor(tessan())).toContain('redirectUrl=/symptomchecker/result/mine"');
});

it('says whose advice it is', () => {
  const titleFor = (insurance: BasicInsurance, status?: TimeFrameStatus, outcome = 'doctor.today') =>
    resolveAdvice(assessment(outcome, status), insurance, TEXTS).title;
  expect(titleFor(tessan('99'), 'eligible')).toBe(titles.quadrixTimeframe);
  expect(titleFor(tessan('5'), 'not-eligible')).toContain('Tessan');
  expect(titleFor({ insurerId: '1570' })).toContain('Calvara (Duromel)');
  expect(titleFor({ insurerId: '1560' })).toBe(titles.customerHints);
  // It says nothing itself, and only leads on.
  expect(titleFor({ insurerId: '1560' }, undefined, 'pharmacy.today')).toBe(titles.whatComesNext);
});

it('names the number of the own telemedicine, for who reads it on a laptop', () => {
  const callFor = (insurance: BasicInsurance) =>
    adviceButtons(assessment('doctor.today'), insurance, TEXTS).CALL_TELMED;
  const { tessan: ofTessan, duromel: ofDuromel } = environment.hotlines;
  expect(callFor(tessan('5')).label).toContain(formatPhoneNumber(ofTessan));
  expect(callFor(duromel('5')).label).toContain(formatPhoneNumber(ofDuromel));
});
