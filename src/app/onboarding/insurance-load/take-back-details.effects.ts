import { Injectable, inject } from '@angular/core';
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
import { EMPTY, type Observable, of } from 'rxjs';
import {
  catchError,
  concatMap,
  distinctUntilKeyChanged,
  endWith,
  filter,
  first,
  map,
  scan,
  switchMap,
  takeUntil,
  tap,
} from 'rxjs/operators';

type Card = BasicInsurance['cardId'];

/** A search in the card registry: all that is typed until the profile holds what it is to keep. */
interface Search {
  /** What the profile held before: at the new year the first details are saved before the registry is asked. */
  atFirst?: UserProfile;
  /** What goes back if nobody is kept. */
  held?: UserProfile;
  /** All that were typed. */
  cards: readonly Card[];
  /** The registry can't tell: the user's word counts. */
  isOpen?: boolean;
  /** Typed last: what the registry searches by. */
  details?: string;
  birthdate?: string | null;
  /** By these the registry has found nobody: then it counts no more that it can't tell. */
  refused?: string;
  /** On its way back. Who types new details meanwhile goes on with this search. */
  returning?: UserProfile;
}

const NEW: Search = { cards: [] };

const NEWS = [
  RecoFlowActions.recoFlowStarted,
  InsuranceModelActions.insuranceCardNumberConfirmedAfterNewYear,
  InsuranceModelActions.insuranceAndCardNumberConfirmationSucceeded,
  InsuranceModelActions.insuranceAndCardNumberChangeSucceeded,
  InsuranceModelActions.insuranceDetailsEntered,
  InsuranceModelActions.loadEditedInsuranceModelClicked,
  InsuranceModelActions.loadNewInsuranceModelClicked,
  InsuranceModelActions.loadInsuranceModelSucceeded,
  InsuranceModelActions.goToReload,
  InsuranceModelActions.goToFailed,
  InsuranceModelActions.saveInsuranceModelClicked,
  InsuranceModelActions.finishInsuranceLoadAction,
  InsuranceModelActions.insuranceLoadProcessCanceled,
  InsuranceModelActions.insuranceSearchSettled,
] as const;

function follow(
  search: Search,
  [news, profile]: [ReturnType<(typeof NEWS)[number]>, UserProfile | undefined],
): Search {
  const { atFirst = profile, held = profile } = search;
  const typed = (
    { insurerId, cardId }: Pick<BasicInsurance, 'insurerId' | 'cardId'>,
    birthdate = search.birthdate,
  ) => ({
    cards: [...search.cards, cardId],
    details: [insurerId, cardId, birthdate].join(),
    birthdate,
  });
  switch (news.type) {
    case RecoFlowActions.recoFlowStarted.type:
      return search.returning ? search : NEW;
    case InsuranceModelActions.insuranceCardNumberConfirmedAfterNewYear.type:
      return { atFirst, held: search.held, ...typed(news.basicInsurance, news.birthdate) };
    case InsuranceModelActions.insuranceAndCardNumberConfirmationSucceeded.type:
    case InsuranceModelActions.insuranceAndCardNumberChangeSucceeded.type:
      return { ...search, held: undefined };
    case InsuranceModelActions.insuranceDetailsEntered.type:
      return {
        ...search,
        atFirst,
        held,
        returning: undefined,
        ...typed(news.basicInsurance, news.birthdate),
      };
    case InsuranceModelActions.loadEditedInsuranceModelClicked.type:
      return { ...search, ...typed(news.newInsurance, news.birthdate) };
    case InsuranceModelActions.loadNewInsuranceModelClicked.type:
      return { ...search, ...typed(news.newInsurance) };
    case InsuranceModelActions.loadInsuranceModelSucceeded.type:
      return { ...search, isOpen: false };
    // What the user had confirmed before was wrong, too.
    case InsuranceModelActions.goToReload.type:
      return { ...search, held: search.atFirst, isOpen: false, refused: search.details };
    case InsuranceModelActions.goToFailed.type:
      return { ...search, isOpen: search.details !== search.refused };
    case InsuranceModelActions.saveInsuranceModelClicked.type:
    case InsuranceModelActions.insuranceSearchSettled.type:
      return NEW;
    // Where the registry can't tell, closing leads back to the details.
    default:
      return { ...search, returning: search.isOpen ? undefined : search.held };
  }
}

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
  private readonly saved$ = this.actions$.pipe(
    ofType(ProfileActions.saveInsuranceDetailsAndBirthdateClicked, ProfileActions.insuranceModelDeleted),
  );

  readonly takeBackDetails$ = createEffect(() =>
    this.store.select(selectAccountId).pipe(
      // Whoever comes next gets nothing back.
      switchMap(() =>
        this.actions$.pipe(
          ofType(...NEWS),
          concatLatestFrom(() => this.store.select(selectProfile)),
          scan(follow, NEW),
          distinctUntilKeyChanged('returning'),
          switchMap(({ returning, cards }) =>
            returning
              ? this.giveBack(returning, cards).pipe(endWith(InsuranceModelActions.insuranceSearchSettled()))
              : EMPTY,
          ),
        ),
      ),
    ),
  );

  /** Who typed what was there before hears nothing. What was saved since, here or on another device, stays. */
  private giveBack(before: UserProfile, typed: readonly Card[]): Observable<Action> {
    // What the profile held is not known before it has come from the server.
    if (!before.userId) return EMPTY;
    const birthdate = before.birthdate ?? null;
    const basicInsurance = insuranceOf(before);
    const isBack = (profile: UserProfile | undefined) => isSaved({ birthdate, basicInsurance }, profile);
    const cards = [basicInsurance.cardId, ...typed];
    return this.store.select(selectProfile).pipe(
      first(),
      switchMap((known) => (isBack(known) ? this.askServer(known) : of(known))),
      filter((now) => !isBack(now) && cards.includes(now?.basicInsurance?.cardId ?? null)),
      concatMap(() => this.insurance.save(basicInsurance)),
      concatMap(() => this.profile.updateProfileData({ birthdate })),
      tap(() => void this.notify.notifyError(this.texts().auth.insuranceDetails.takenBack)),
      map((userProfile) => ProfileActions.loadUserProfileSucceeded({ userProfile })),
      mapErrorToFailure(ProfileActions.updateUserProfileFailed),
      takeUntil(this.saved$),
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
