import { createSelector } from '@ngrx/store';
import { CmsLocale } from '@vylo/core/content/cms';
import { normalizeLanguage } from '@vylo/core/texts/language';
import { selectLanguage } from '@vylo/profile/public/profile.selectors';
import type { EvaluationRequest, StartParameters } from '../public/symptomchecker.service';
import { selectSymptomcheckerState } from '../public/symptomchecker.store';

const SEX = { m: 'male', f: 'female' } as const;

/** What the backend needs to know to begin. */
export const selectStartParameters = createSelector(
  selectSymptomcheckerState,
  selectLanguage,
  ({ gender, birthdate, forOther }, language): StartParameters => ({
    sex: gender ? SEX[gender] : null,
    birthdate,
    forOther,
    language: normalizeLanguage(language),
  }),
);

/** What it needs to come to a result. */
export const selectEvaluationRequest = createSelector(
  selectSymptomcheckerState,
  selectLanguage,
  ({ forOther = false, birthdate, gender, patientName }, language): EvaluationRequest => ({
    forOther,
    locale: CmsLocale[normalizeLanguage(language)],
    birthDate: birthdate,
    gender,
    patientName,
  }),
);
