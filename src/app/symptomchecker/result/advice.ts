import { DateFormat } from '@vylo/core/dates/date-format';
import { readInZone } from '@vylo/core/dates/read-date';
import { formatDate } from '@vylo/core/dates/relative-date-utils';
import { environment } from '@vylo/core/settings/environment';
import { escapeHtml, fillPlaceholders } from '@vylo/core/texts/string-utils';
import { textAt } from '@vylo/core/texts/texts';
import type { Translations } from '@vylo/core/texts/translations';
import { hasTimeFrames, isWithoutPractice } from '@vylo/profile/public/insurance-product-rules';
import { getInsurer } from '@vylo/profile/public/insurer-lookup';
import { InsuranceModelId, getInsurerDisplayName } from '@vylo/profile/public/insurer-registry';
import type { BasicInsurance } from '@vylo/profile/public/user-profile';
import { addHours } from 'date-fns';
import type { AssessmentDetail } from '../public/assessment-detail';
import type { AdviceButton, AdviceRow, AdviceTable } from './advice-table';
import { duromelAdvice } from './duromel-advice';
import { otherAdvice } from './other-advice';
import { isKnownStatus, tessanAdvice, timeFrameAdvice } from './tessan-advice';
import { triageOutcome } from './triage-outcome';

/** What the user's insurance asks after an assessment. */
export interface Advice {
  title: string;
  /** Markup; empty when nothing is asked. */
  text: string;
  buttons: readonly AdviceButton[];
}

const NO_INSURANCE: BasicInsurance = { insurerId: null };

export function resolveAdvice(
  assessment: AssessmentDetail,
  insurance: BasicInsurance | null | undefined,
  texts: Translations,
): Advice {
  const { title, row } = findAdvice(assessment, insurance ?? NO_INSURANCE, texts);
  const [text, ...rest] = row;
  // On the way to a hospital it can get worse.
  const isHurried = triageOutcome(assessment.assessment).key === 'hospital.immediately';
  const buttons: readonly AdviceButton[] = isHurried ? ['CALL_EMERGENCY', ...rest] : rest;
  return {
    // Without a text, only buttons stand below it.
    title: text ? title : texts.symptomchecker.result.titles.whatComesNext,
    text: fillIn(text, assessment, insurance ?? NO_INSURANCE, texts),
    buttons: buttons.flatMap((button) =>
      button === 'GATEKEEPER' ? gatekeeperButton(insurance ?? NO_INSURANCE) : button,
    ),
  };
}

function gatekeeperButton(insurance: BasicInsurance): AdviceButton[] {
  if (isWithoutPractice(insurance)) return [];
  return [insurance.gkProviderId ? 'GATEKEEPER' : 'LOAD_GATEKEEPER'];
}

/** The name with what leads to it, as in "your family practice: Dr Frei" and "your practice (Dr Frei)". */
const PRACTICE = /\s*[:(]\s*<a href="#gateKeeperLink#">#gateKeeperName#<\/a>\)?/;

function findAdvice(
  { assessment, extensions }: AssessmentDetail,
  insurance: BasicInsurance,
  texts: Translations,
): { title: string; row: AdviceRow } {
  const { titles } = texts.symptomchecker.result;
  const insurer = getInsurer(insurance.insurerId);
  const outcome = triageOutcome(assessment);
  const status = extensions?.timeFrameStatus;
  if (hasTimeFrames(insurance) && isKnownStatus(status)) {
    const isQuadrix = insurance.modelId === InsuranceModelId.quadrix;
    return {
      title: isQuadrix ? titles.quadrixTimeframe : titles.telmedTimeframe,
      row: timeFrameAdvice(insurance.modelId, outcome, status),
    };
  }
  const partner = insurer && partnerAdvice[insurer.cluster];
  const table = partner?.(insurance) ?? otherAdvice(insurer?.telmedProvider);
  const row = table[outcome.key] ?? table[outcome.group] ?? [''];
  // The insurer of that day still has to hear of it.
  const isToReport = status === 'eligible' && /emergency|hospital/.test(outcome.group);
  return {
    title: partner
      ? fillPlaceholders(titles.customerHintsPartner, { insurance: getInsurerDisplayName(insurer) })
      : titles.customerHints,
    row: isToReport ? [...row, 'BOOK_EMERGENCY_TIME_FRAME'] : row,
  };
}

const partnerAdvice: Readonly<Partial<Record<string, (insurance: BasicInsurance) => AdviceTable>>> = {
  TESSAN: tessanAdvice,
  DUROMEL: duromelAdvice,
};

function fillIn(
  key: AdviceRow[0],
  { id, createDate, extensions }: AssessmentDetail,
  insurance: BasicInsurance,
  texts: Translations,
): string {
  const { customerTexts } = texts.symptomchecker.result.recommendationTexts;
  const { gkProviderId, gkProviderInfo } = insurance;
  const variant = gkProviderId || isWithoutPractice(insurance) ? 'gkLoaded' : 'gkNotLoaded';
  const found = textAt(customerTexts, key) ?? textAt(customerTexts, `${key}.${variant}`) ?? '';
  const text = gkProviderId ? found : found.replace(PRACTICE, '');
  const deadline = addHours(readInZone(createDate), environment.tessanTimeFramePeriod);
  return fillPlaceholders(text, {
    gateKeeperLink: `/doctor/list/${encodeURIComponent(gkProviderId ?? '')}`,
    gateKeeperName: escapeHtml(gkProviderInfo ?? ''),
    redirectUrl: `/symptomchecker/result/${encodeURIComponent(id)}`,
    timeframeUntil: formatDate(deadline, DateFormat.DISPLAY_DATE),
    doctorName: escapeHtml(extensions?.timeFrame?.doctorName ?? ''),
  });
}
