import { TEXTS } from '../../../testing/app';
import { dossierItem } from '../../../testing/dossier';
import { getPatientLabel, getTimeFrameDetailsText } from './assessment-details';

it.each([
  [{ forOther: false, patientName: 'Luca' }, 'Luca Meier', 'Luca Meier'],
  [{ forOther: false }, '', 'Ich'],
  [{ forOther: true, patientName: 'Mia' }, 'Luca Meier', 'Mia'],
  [{ forOther: true, gender: 'm', birthDate: '2019-03-08' }, 'Luca Meier', 'Männlich, 08.03.2019'],
])('an assessment of %o is for whom it says', (known, userName, label) => {
  expect(getPatientLabel(dossierItem('ASSESSMENT', known), userName, TEXTS)).toBe(label);
});

it.each([
  ['HOSPITAL.EMERGENCY', 'booked', 'Dr. <b>', 'Behandlung im Notfall'],
  ['hospital.today', 'booked', undefined, 'Behandlung im Notfall'],
  ['hospital.today', 'booked', 'Dr. <b>', 'Dr. &lt;b&gt;'],
  ['hospital.today', 'eligible', 'Dr. <b>', ''],
] as const)(
  '%s that is %s by %s tells what the insurer knows',
  (decisionCode, timeFrameStatus, doctorName, text) => {
    const extensions = { timeFrameStatus, timeFrame: { doctorName } };
    const details = getTimeFrameDetailsText(dossierItem('ASSESSMENT', { decisionCode, extensions }), TEXTS);
    expect(text ? details.includes(text) : details === '').toBe(true);
  },
);
