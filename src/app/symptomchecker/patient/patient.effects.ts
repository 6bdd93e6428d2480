import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { go, notifySuccess } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { selectName, selectProfile } from '@vylo/profile/public/profile.selectors';
import { map, switchMap } from 'rxjs/operators';
import { AnswerCode } from '../public/chat-item';
import { SymptomcheckerActions } from '../public/symptomchecker.actions';

const genderOf = (answer: AnswerCode) => (answer === AnswerCode.GENDER_M ? 'm' : 'f');

/** Whom a dialog is about. */
@Injectable()
export class PatientEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly texts = injectTexts();

  readonly startForMe$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SymptomcheckerActions.startForMe),
      concatLatestFrom(() => [this.store.select(selectName), this.store.select(selectProfile)]),
      map(([, name, profile]) =>
        SymptomcheckerActions.setPatientData({
          name,
          birthdate: profile?.birthdate ?? '',
          gender: profile?.gender === 'm' ? 'm' : 'f',
          forOther: false,
          saveInProfile: false,
        }),
      ),
    ),
  );

  /** Counts as somebody else to the backend, which would take the user's own data from the profile. */
  readonly startForMeWithNewData$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SymptomcheckerActions.startForMeWithNewData),
      concatLatestFrom(() => this.store.select(selectName)),
      map(([{ birthdate, gender, saveInProfile }, name]) =>
        SymptomcheckerActions.setPatientData({
          name,
          birthdate,
          gender: genderOf(gender),
          forOther: true,
          saveInProfile,
        }),
      ),
    ),
  );

  readonly startForOther$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SymptomcheckerActions.startForOther),
      map(({ name, birthdate, gender }) =>
        SymptomcheckerActions.setPatientData({
          name,
          birthdate,
          gender: genderOf(gender),
          forOther: true,
          saveInProfile: false,
        }),
      ),
    ),
  );

  readonly setPatientData$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SymptomcheckerActions.setPatientData),
      switchMap(({ saveInProfile, gender, birthdate }) => {
        const successMessage = this.texts().auth.personalDetails.saveSuccessMessage;
        const save = SymptomcheckerActions.profilePropertiesUpdated({
          userProfile: { gender, birthdate },
          successMessage,
        });
        return [...(saveInProfile ? [save] : []), SymptomcheckerActions.startSymptomchecker()];
      }),
    ),
  );

  readonly startSymptomchecker$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SymptomcheckerActions.startSymptomchecker),
      map(() => go({ path: ['/symptomchecker/main'] })),
    ),
  );

  readonly confirmSavedProfile$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ProfileActions.updateRegisteredUserProfileSucceeded),
      map(({ originAction }) => originAction),
      ofType(SymptomcheckerActions.profilePropertiesUpdated),
      map(({ successMessage }) => notifySuccess({ message: successMessage })),
    ),
  );
}
