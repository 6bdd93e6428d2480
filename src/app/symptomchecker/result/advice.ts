import { DateFormat } from '@vylo/core/dates/date-format';
import { formatDate } from '@vylo/core/dates/relative-date-utils';
import { environment } from '@vylo/core/settings/environment';
import { escapeHtml, fillPlaceholders } from '@vylo/core/texts/string-utils';
import { textAt } from '@vylo/core/texts/texts';
import type { Translations } from '@vylo/core/texts/translations';
import { getInsurer } from '@vylo/profile/public/insurer-lookup';
import { InsuranceModelId, getInsurerDisplayName } from '@vylo/profile/public/insurer-registry';
import type { BasicInsurance } from '@vylo/profile/public/user-profile';
import { addHours } from 'date-fns';
import type { AssessmentDetail } from '../public/assessment-detail';
import type { AdviceButton, AdviceRow, AdviceTable } from './advice-table';
import { duromelAdvice } from './duromel-advice';
import { otherAdvice } from './other-advice';
import { tessanAdvice, timeFrameAdvice } from './tessan-advice';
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
  const [text, ...buttons] = row;
  return {
    title,
    text: fillIn(text, assessment, insurance ?? NO_INSURANCE, texts),
    buttons: buttons.map((button) =>
      button === 'GATEKEEPER' && !insurance?.gkProviderId ? 'LOAD_GATEKEEPER' : button,
    ),
  };
}

function findAdvice(
  { assessment, extensions }: AssessmentDetail,
  insurance: BasicInsurance,
  texts: Translations,
): { title: string; row: AdviceRow } {
  const { titles } = texts.symptomchecker.result;
  const insurer = getInsurer(insurance.insurerId);
  const outcome = triageOutcome(assessment);
  const status = extensions?.timeFrameStatus;
  if (insurer?.cluster === 'TESSAN' && status && status !== 'not-eligible') {
    const isQuadrix = insurance.modelId === InsuranceModelId.quadrix;
    return {
      title: isQuadrix ? titles.quadrixTimeframe : titles.telmedTimeframe,
      row: timeFrameAdvice(insurance.modelId, outcome, status),
    };
  }
  const partner = insurer && partnerAdvice[insurer.cluster];
  const table = partner?.(insurance) ?? otherAdvice(insurer?.telmedProvider);
  return {
    title: partner
      ? fillPlaceholders(titles.customerHintsPartner, { insurance: getInsurerDisplayName(insurer) })
      : titles.customerHints,
    row: table[outcome.key] ?? table[outcome.group] ?? [''],
  };
}

const partnerAdvice: Readonly<Partial<Record<string, (insurance: BasicInsurance) => AdviceTable>>> = {
  TESSAN: tessanAdvice,
  DUROMEL: duromelAdvice,
};

function fillIn(
  key: AdviceRow[0],
  { id, createDate, extensions }: AssessmentDetail,
  { gkProviderId, gkProviderInfo }: BasicInsurance,
  texts: Translations,
): string {
  const { customerTexts } = texts.symptomchecker.result.recommendationTexts;
  const variant = gkProviderId ? 'gkLoaded' : 'gkNotLoaded';
  const text = textAt(customerTexts, key) ?? textAt(customerTexts, `${key}.${variant}`) ?? '';
  const deadline = addHours(createDate, environment.tessanTimeFramePeriod);
  return fillPlaceholders(text, {
    gateKeeperLink: `/doctor/list/${encodeURIComponent(gkProviderId ?? '')}`,
    gateKeeperName: escapeHtml(gkProviderInfo ?? ''),
    redirectUrl: `/symptomchecker/result/${encodeURIComponent(id)}`,
    timeframeUntil: formatDate(deadline, DateFormat.DISPLAY_DATE),
    doctorName: escapeHtml(extensions?.timeFrame?.doctorName ?? ''),
  });
}
