import { Injectable, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { type Action, Store } from '@ngrx/store';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { askAgain } from '@vylo/core/request/ask-again';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectAccountId } from '@vylo/identity/public/shared-auth.store';
import { InsuranceModelActions } from '@vylo/onboarding/public/insurance-model.actions';
import { RecoFlowActions } from '@vylo/onboarding/public/reco-flow.actions';
import { BasicInsuranceService } from '@vylo/profile/public/basic-insurance.service';
import { isSaved } from '@vylo/profile/public/is-saved';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { selectProfile } from '@vylo/profile/public/profile.selectors';
import { ProfileService } from '@vylo/profile/public/profile.service';
import { withoutOldDetails } from '@vylo/profile/public/replaced-insurance';
import type { BasicInsurance, UserProfile } from '@vylo/profile/public/user-profile';
import { EMPTY, type Observable, merge, of } from 'rxjs';
import {
  catchError,
  concatMap,
  exhaustMap,
  filter,
  first,
  map,
  scan,
  skip,
  switchMap,
  takeUntil,
  tap,
} from 'rxjs/operators';

/**
 * The card registry looks up what the profile holds. Details by which it finds nobody, or somebody whom the user doesn't
 * keep, may be somebody else's: then the profile gets back what it held before.
 */
@Injectable()
export class TakeBackDetailsEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly insurance = inject(BasicInsuranceService);
  private readonly profile = inject(ProfileService);
  private readonly notify = inject(NotifyService);
  private readonly texts = injectTexts();
  private readonly accountChanged$ = this.store.select(selectAccountId).pipe(skip(1));
  private readonly saved$ = this.actions$.pipe(
    ofType(ProfileActions.saveInsuranceDetailsAndBirthdateClicked, ProfileActions.insuranceModelDeleted),
  );

  private readonly lastNews = toSignal(
    this.actions$.pipe(
      ofType(
        InsuranceModelActions.insuranceDetailsEntered,
        InsuranceModelActions.loadInsuranceModelSucceeded,
        InsuranceModelActions.goToReload,
        InsuranceModelActions.goToFailed,
      ),
    ),
  );

  /** Before the first details of this flow: at the new year they are saved before the registry is asked. */
  private readonly heldAtFirst = toSignal(
    this.actions$.pipe(
      ofType(
        RecoFlowActions.recoFlowStarted,
        InsuranceModelActions.insuranceCardNumberConfirmedAfterNewYear,
        InsuranceModelActions.insuranceDetailsEntered,
      ),
      concatLatestFrom(() => this.store.select(selectProfile)),
      scan(
        (held: UserProfile | undefined, [{ type }, profile]) =>
          type === RecoFlowActions.recoFlowStarted.type ? undefined : (held ?? profile),
        undefined,
      ),
    ),
  );

  /** The cards that were typed in this flow. */
  private readonly typedCards = toSignal(
    this.actions$.pipe(
      ofType(
        RecoFlowActions.recoFlowStarted,
        InsuranceModelActions.insuranceCardNumberConfirmedAfterNewYear,
        InsuranceModelActions.insuranceDetailsEntered,
        InsuranceModelActions.loadEditedInsuranceModelClicked,
        InsuranceModelActions.loadNewInsuranceModelClicked,
      ),
      scan((cards: BasicInsurance['cardId'][], action) => {
        if (action.type === RecoFlowActions.recoFlowStarted.type) return [];
        const { cardId } = 'newInsurance' in action ? action.newInsurance : action.basicInsurance;
        return [...cards, cardId ?? null];
      }, []),
    ),
    { initialValue: [] },
  );

  /** What goes back. What the user has confirmed stays, unless the registry finds nobody by it. */
  private readonly held = toSignal(
    this.actions$.pipe(
      ofType(InsuranceModelActions.insuranceDetailsEntered, InsuranceModelActions.goToReload),
      concatLatestFrom(() => this.store.select(selectProfile)),
      map(([{ type }, profile]) =>
        type === InsuranceModelActions.goToReload.type ? this.heldAtFirst() : profile,
      ),
    ),
  );

  readonly takeBackDetails$ = createEffect(() =>
    this.actions$.pipe(
      ofType(InsuranceModelActions.insuranceDetailsEntered),
      exhaustMap(() =>
        this.actions$.pipe(
          ofType(
            InsuranceModelActions.saveInsuranceModelClicked,
            InsuranceModelActions.finishInsuranceLoadAction,
            InsuranceModelActions.insuranceLoadProcessCanceled,
            RecoFlowActions.recoFlowStarted,
          ),
          first(),
          filter(
            ({ type }) =>
              type !== InsuranceModelActions.saveInsuranceModelClicked.type &&
              // Where the registry can't tell, the user's word counts.
              this.lastNews()?.type !== InsuranceModelActions.goToFailed.type,
          ),
          map(() => this.held()),
          takeUntil(this.accountChanged$),
        ),
      ),
      // What the profile held is not known before it has come from the server.
      concatMap((before) => (before?.userId ? this.giveBack(before) : EMPTY)),
    ),
  );

  /** Who typed what was there before hears nothing. What was saved since, here or on another device, stays. */
  private giveBack(before: UserProfile): Observable<Action> {
    const birthdate = before.birthdate ?? null;
    const basicInsurance = insuranceOf(before);
    const isBack = (profile: UserProfile | undefined) => isSaved({ birthdate, basicInsurance }, profile);
    const cards = [basicInsurance.cardId, ...this.typedCards()];
    return this.store.select(selectProfile).pipe(
      first(),
      switchMap((known) => (isBack(known) ? this.askServer(known) : of(known))),
      filter((now) => !isBack(now) && cards.includes(now?.basicInsurance?.cardId ?? null)),
      concatMap(() => this.insurance.save(basicInsurance)),
      concatMap(() => this.profile.updateProfileData({ birthdate })),
      tap(() => void this.notify.notifyError(this.texts().auth.insuranceDetails.takenBack)),
      map((userProfile) => ProfileActions.loadUserProfileSucceeded({ userProfile })),
      mapErrorToFailure(ProfileActions.updateUserProfileFailed),
      takeUntil(merge(this.accountChanged$, this.saved$)),
    );
  }

  /** What was typed may be stored though no answer came. */
  private askServer(known: UserProfile | undefined): Observable<UserProfile | undefined> {
    return this.profile.getLatestProfileData().pipe(
      askAgain(),
      catchError(() => of(known)),
    );
  }
}

/** The whole record, but for what the backend and the service add. What is missing in it must be emptied. */
function insuranceOf({ basicInsurance }: UserProfile): BasicInsurance {
  const { insurerId = null, cardId = null, ...others } = basicInsurance ?? {};
  return {
    ...withoutOldDetails({ ...others, insurerId, cardId }, null),
    insurerId,
    fophId: undefined,
    confirmed: undefined,
  };
}
