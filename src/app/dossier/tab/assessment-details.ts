import { DateFormat } from '@vylo/core/dates/date-format';
import { formatDate } from '@vylo/core/dates/relative-date-utils';
import { capitalize, escapeHtml, fillPlaceholders } from '@vylo/core/texts/string-utils';
import type { Translations } from '@vylo/core/texts/translations';
import type { DossierItemOf } from '@vylo/dossier/public/dossier-item';

/** Whom an assessment is about. */
export function getPatientLabel(
  item: Pick<
    DossierItemOf<'ASSESSMENT' | 'PREVENTION_ASSESSMENT'>,
    'forOther' | 'patientName' | 'gender' | 'birthDate'
  >,
  userName: string | null | undefined,
  { common }: Translations,
): string {
  const { forOther, patientName, gender, birthDate } = item;
  if (!forOther) return userName || common.user.me;
  if (patientName) return patientName;
  const isMale = gender === 'male' || gender === 'm';
  const sex = capitalize(isMale ? common.user.genderMale : common.user.genderFemale);
  return [sex, birthDate && formatDate(birthDate, DateFormat.DISPLAY)].filter(Boolean).join(', ');
}

/** By what the symptom check came to. "Hospital today" may be either: there only a referral names a doctor. */
const EMERGENCY = /^(ambulance|hospital)\.(emergency|immediately)$/i;

/** Markup: what the insurer knows of the visit to a doctor; empty when it knows nothing. */
export function getTimeFrameDetailsText(
  { decisionCode = '', extensions }: Pick<DossierItemOf<'ASSESSMENT'>, 'decisionCode' | 'extensions'>,
  { tessanTimeFrame }: Translations,
): string {
  if (extensions?.timeFrameStatus !== 'booked') return '';
  const { detailsEmergency, detailsReferral } = tessanTimeFrame.dossier;
  const { doctorName } = extensions.timeFrame ?? {};
  if (!doctorName || EMERGENCY.test(decisionCode)) return detailsEmergency;
  return fillPlaceholders(detailsReferral, { name: escapeHtml(doctorName) });
}
