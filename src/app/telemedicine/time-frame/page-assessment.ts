import { computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { Store } from '@ngrx/store';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { selectIsProfileLoaded, selectPerson } from '@vylo/profile/public/profile.selectors';
import { selectProfileRequestState } from '@vylo/profile/public/profile.store';
import { isForSomebodyElse } from '@vylo/symptomchecker/public/is-for-somebody-else';
import { SymptomcheckerActions } from '@vylo/symptomchecker/public/symptomchecker.actions';
import { selectResultOf } from '@vylo/symptomchecker/public/symptomchecker.store';

/** The symptom check that the page's address names. */
export function injectPageAssessment() {
  const id = inject(ActivatedRoute).snapshot.paramMap.get('assessmentId') ?? '';
  const store = inject(Store);
  const loaded = store.selectSignal(selectResultOf(id));
  const user = store.selectSignal(selectPerson);
  const profile = store.selectSignal(selectProfileRequestState);
  const isUserKnown = store.selectSignal(selectIsProfileLoaded);
  /** Whose it is, and how that person is insured, nobody can tell without the profile. */
  const request = computed(() =>
    isUserKnown() ? loaded() : { ...profile(), data: undefined, success: false },
  );
  return {
    id,
    isUserKnown,
    request,
    resultUrl: `/symptomchecker/result/${encodeURIComponent(id)}`,
    retry: () => {
      if (!isUserKnown()) store.dispatch(ProfileActions.loadUserProfileClicked());
      if (loaded().error)
        store.dispatch(SymptomcheckerActions.retryGetAssessmentDetailClicked({ assessmentId: id }));
    },
    /**
     * The insurer was told already, or it is too late, or it would hear of a treatment that the user doesn't have. Old
     * links and reminders still lead to the page.
     */
    isClosed: computed(() => {
      const assessment = request().data;
      if (!assessment) return false;
      const { timeFrameStatus = 'eligible' } = assessment.extensions ?? {};
      return timeFrameStatus !== 'eligible' || isForSomebodyElse(assessment, user());
    }),
  };
}
