import { type Signal, computed, effect, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, Validators } from '@angular/forms';
import type { ParamMap } from '@angular/router';
import { Store } from '@ngrx/store';
import { selectPerson } from '@vylo/profile/public/profile.selectors';
import { selectResult } from '@vylo/symptomchecker/public/symptomchecker.store';
import { selectDraft } from '../public/telemedicine.store';
import { FOR_ME, holderOf, isAbout } from './appointment-details';
import { isForVaccination } from './consultation.guard';

/** Whom a call is about, and the symptom check that its page's address names. */
export function injectCallSubject(query: Signal<ParamMap>) {
  const store = inject(Store);
  const draft = store.selectSignal(selectDraft);
  const result = store.selectSignal(selectResult);
  const user = store.selectSignal(selectPerson);

  const assessmentId = computed(() => query().get('id'));
  /** Only the one that led here: it may be about somebody else. */
  const assessment = computed(() => {
    const { data } = result();
    return data && data.id === assessmentId() ? data : undefined;
  });
  /** What was written after one symptom check must not go with another call. */
  const ownDraft = computed(() =>
    draft()?.assessmentId === assessmentId() && !isForVaccination(query()) ? draft() : null,
  );

  const suggested = computed(
    () => {
      const said = ownDraft()?.appointmentHolder;
      if (said && said.someoneElse !== null) return said;
      // While nobody knows whom the symptom check is about, the user has to say it.
      if (assessmentId() && !assessment()) return { ...FOR_ME, someoneElse: null };
      return holderOf(assessment() ?? {}, user());
    },
    {
      equal: (one, other) =>
        one.someoneElse === other.someoneElse &&
        one.firstName === other.firstName &&
        one.dateOfBirth === other.dateOfBirth,
    },
  );
  const holder = new FormControl(FOR_ME, { nonNullable: true, validators: Validators.required });
  let askedFor: string | null | undefined;
  effect(() => {
    const isForAnother = askedFor !== assessmentId();
    askedFor = assessmentId();
    // What the user has said counts, whatever is known later.
    if (holder.pristine || isForAnother) holder.reset(suggested());
  });
  const said = toSignal(holder.valueChanges, { initialValue: holder.value });

  return {
    assessmentId,
    assessment,
    ownDraft,
    holder,
    suggested,
    /** Nobody's symptom check goes with a call about somebody else. */
    assessmentToSend: computed(() => {
      const known = assessment();
      return known && isAbout(known, said(), user()) ? known : undefined;
    }),
  };
}
