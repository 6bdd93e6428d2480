import { computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { Store } from '@ngrx/store';
import { SymptomcheckerActions } from '@vylo/symptomchecker/public/symptomchecker.actions';
import { selectResultOf } from '@vylo/symptomchecker/public/symptomchecker.store';

/** The symptom check that the page's address names. */
export function injectPageAssessment() {
  const id = inject(ActivatedRoute).snapshot.paramMap.get('assessmentId') ?? '';
  const store = inject(Store);
  const request = store.selectSignal(selectResultOf(id));
  return {
    id,
    request,
    resultUrl: `/symptomchecker/result/${encodeURIComponent(id)}`,
    retry: () => store.dispatch(SymptomcheckerActions.retryGetAssessmentDetailClicked({ assessmentId: id })),
    /** The insurer was told already, or it is too late. Old links and reminders still lead to the page. */
    isClosed: computed(() => {
      const { timeFrameStatus = 'eligible' } = request().data?.extensions ?? {};
      return timeFrameStatus !== 'eligible';
    }),
  };
}
