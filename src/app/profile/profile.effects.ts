import { HttpErrorResponse } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { type Action, Store, createSelector } from '@ngrx/store';
import { AirshipService } from '@vylo/analytics/public/airship.service';
import { SnowPlowService } from '@vylo/analytics/public/snow-plow.service';
import { logger } from '@vylo/core/logger/logger';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { injectReloads, tryAgainLater } from '@vylo/core/device/resumed';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { injectIsShown } from '@vylo/core/navigation/is-shown';
import { askAgain } from '@vylo/core/request/ask-again';
import { appReady, go } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import {
  SharedAuthActions,
  selectIsLoggedIn,
  selectIsPreviewUser,
} from '@vylo/identity/public/shared-auth.store';
import { HelloPageActions, InsurerSelectActions } from '@vylo/onboarding/public/insurer-select.actions';
import { ProfileActions, type ProfileChanges, type UpdateProfileAction } from './public/profile.actions';
import { selectProfile } from './public/profile.selectors';
import { ProfileService } from './public/profile.service';
import type { UserProfile } from './public/user-profile';
import { EMPTY, type Observable, merge, of } from 'rxjs';
import { catchError, concatMap, filter, first, map, switchMap, take, tap } from 'rxjs/operators';
import { UpdatePhoneApiActions } from '@vylo/identity/public/update-phone.actions';
import { mergeConditions } from './merge-conditions';
import { mapToPartialUserProfile } from './partial-profile';

const PERSONAL_PAGE = '/auth/profile/data/personal';

/** Milliseconds in which the profile is not loaded again for those who come back. */
const PAUSE = 60_000;

const selectOwner = createSelector(selectIsPreviewUser, selectIsLoggedIn, (isPreview, isLoggedIn) => {
  if (isPreview) return 'guest';
  return isLoggedIn ? 'user' : undefined;
});

const isKeptInProfile = (action: Action): action is Action & ProfileChanges => 'isKeptInProfile' in action;
const hasOwnSuccess = (action: Action): action is UpdateProfileAction => 'updateSuccessAction' in action;

/** Keeps the profile on the phone and the one at the backend the same. A guest's lives on the phone only. */
@Injectable()
export class ProfileEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly profile = inject(ProfileService);
  private readonly notify = inject(NotifyService);
  private readonly airship = inject(AirshipService);
  private readonly analytics = inject(SnowPlowService);
  private readonly isShown = injectIsShown();
  private readonly texts = injectTexts();
  private askedAt = 0;
  /** The illnesses that were answered last, and the profile as it was then. */
  private lastAnswer: { known?: UserProfile; conditions?: UserProfile['conditions'] } = {};

  readonly fetchUserProfileFromServer$ = createEffect(() =>
    this.actions$.pipe(
      ofType(appReady, UpdatePhoneApiActions.syncAuth0PhoneSuccess, ProfileActions.loadUserProfileClicked),
      switchMap(() =>
        this.fetch().pipe(
          tap({ error: (error: unknown) => this.tellNotLoaded(error) }),
          mapErrorToFailure(ProfileActions.loadUserProfileFailed),
        ),
      ),
    ),
  );

  /** Number, insurer or allergies may have changed on another device. Without an answer, what is there stays. */
  readonly loadAgain$ = createEffect(() =>
    merge(
      // The clock may have been put right meanwhile.
      injectReloads().pipe(filter(() => Math.abs(Date.now() - this.askedAt) > PAUSE)),
      // Nobody should confirm a list of illnesses that is out of date.
      this.actions$.pipe(ofType(ProfileActions.healthQuestionsShown)),
    ).pipe(
      switchMap(() =>
        this.fetch().pipe(
          tryAgainLater(),
          catchError((error: unknown) => {
            logger.info('The profile stays as it was', error);
            return EMPTY;
          }),
        ),
      ),
    ),
  );

  /** A login waits for this: `first` turns the silent end of a refused session into a failure. */
  readonly fetchUserProfileAfterAuthentication$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SharedAuthActions.auth0LoginSucceeded),
      switchMap(() =>
        this.profile.getProfileData().pipe(
          first(),
          map((userProfile) => ProfileActions.loadUserProfileAfterAuthenticationSucceeded({ userProfile })),
          mapErrorToFailure(ProfileActions.loadUserProfileAfterAuthenticationFailed),
        ),
      ),
    ),
  );

  readonly syncProfileToTracking$ = createEffect(
    () =>
      this.store.select(selectProfile).pipe(
        filter(Boolean),
        concatLatestFrom(() => this.owner()),
        filter(([, owner]) => Boolean(owner)),
        tap(([profile]) => {
          void this.airship.setProfileAttributes(this.airship.getAttributesFromProfile(profile));
          logger.setUser(profile, this.analytics.getDomainUserId());
        }),
      ),
    { dispatch: false },
  );

  readonly detectProfileUpdatesFromAcrossTheApp = createEffect(() =>
    merge(
      this.actions$.pipe(filter(isKeptInProfile)),
      this.actions$.pipe(ofType(ProfileActions.languageUpdated)),
      this.actions$.pipe(
        ofType(HelloPageActions.getStartedClicked),
        filter(({ insurerId }) => Boolean(insurerId)),
      ),
    ).pipe(
      concatLatestFrom(() => this.store.select(selectProfile)),
      concatMap(([originAction, known]) =>
        this.save(mapToPartialUserProfile(originAction), known, (userProfile) =>
          hasOwnSuccess(originAction)
            ? originAction.updateSuccessAction({ userProfile, ...originAction.props })
            : ProfileActions.updateRegisteredUserProfileSucceeded({ userProfile, originAction }),
        ),
      ),
    ),
  );

  readonly updateInsuranceForPreview$ = createEffect(() =>
    this.actions$.pipe(
      ofType(InsurerSelectActions.insurerSelected),
      concatMap((action) =>
        this.owner().pipe(
          filter((owner) => owner === 'guest'),
          map(() =>
            ProfileActions.updateLocalGuestUserProfile({ userProfile: mapToPartialUserProfile(action) }),
          ),
        ),
      ),
    ),
  );

  readonly showProfileUpdatedToastAndRedirect$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ProfileActions.updateRegisteredUserProfileSucceeded),
      filter(({ originAction }) => originAction.type === ProfileActions.personalInformationUpdated.type),
      tap(() => this.notify.notifySuccess(this.texts().auth.personalDetails.saveSuccessMessage)),
      // Who has left meanwhile is somewhere else for a reason.
      filter(() => this.isShown(PERSONAL_PAGE)),
      map(() => go({ path: ['/auth/profile/data'] })),
    ),
  );

  readonly notifyFailure$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(
          ProfileActions.updateUserProfileFailed,
          ProfileActions.saveInsuranceAndCardNumberFailed,
          ProfileActions.saveInsuranceDetailsAndBirthdateFailed,
          ProfileActions.deleteInsuranceModelFailed,
          ProfileActions.dataSharingConsentUpdateFailed,
          ProfileActions.updatePersonalisationFailed,
        ),
        tap(() => void this.notify.notifyError(this.texts().common.error.actionFailed)),
        // Not every page says that it worked the next time. What else has failed says the same, and stays.
        switchMap(() =>
          this.actions$.pipe(
            ofType(
              ProfileActions.updateRegisteredUserProfileSucceeded,
              ProfileActions.updateProfileTermsVersionSucceeded,
              ProfileActions.dataSharingConsentUpdateSucceeded,
              ProfileActions.personalisationUpdatedSucceeded,
            ),
            take(1),
          ),
        ),
        tap(() => this.notify.end(this.texts().common.error.actionFailed)),
      ),
    { dispatch: false },
  );

  private fetch(): Observable<Action> {
    return this.owner().pipe(
      filter((owner) => owner === 'user'),
      tap(() => (this.askedAt = Date.now())),
      switchMap(() => this.profile.getLatestProfileData()),
      tap({ error: () => (this.askedAt = 0) }),
      map((userProfile) => ProfileActions.loadUserProfileSucceeded({ userProfile })),
    );
  }

  /** A server in trouble has answered: the connection is there. */
  private tellNotLoaded(error: unknown): void {
    const { auth, common } = this.texts();
    const isAnswered = error instanceof HttpErrorResponse && error.status !== 0;
    void this.notify.notifyError(isAnswered ? common.error.actionFailed : auth.profile.noConnection);
  }

  private save(
    changes: Partial<UserProfile>,
    known: UserProfile | undefined,
    toSuccess: (userProfile: UserProfile) => Action,
  ): Observable<Action> {
    return this.owner().pipe(
      switchMap((owner): Observable<Action> => {
        if (owner === 'guest') {
          return of(ProfileActions.updateLocalGuestUserProfile({ userProfile: changes }));
        }
        // What still waited when the session ended must not reach the next user's account.
        if (!owner) return EMPTY;
        const saved$ = this.withLatestConditions(changes, known).pipe(
          switchMap((latest) => this.profile.updateProfileData(latest)),
        );
        return this.profile
          .asOneSave(saved$)
          .pipe(map(toSuccess), mapErrorToFailure(ProfileActions.updateUserProfileFailed));
      }),
    );
  }

  /** All illnesses are one text: what another device has added to it must not go with it. */
  private withLatestConditions(
    changes: Partial<UserProfile>,
    known: UserProfile | undefined,
  ): Observable<Partial<UserProfile>> {
    const { conditions } = changes;
    if (conditions === undefined) return of(changes);
    const before = [known?.conditions];
    // Who corrects an answer before the profile has heard of it has changed both.
    if (this.lastAnswer.known === known) before.push(this.lastAnswer.conditions);
    this.lastAnswer = { known, conditions };
    return this.profile.getProfileData().pipe(
      askAgain(),
      map((latest) => ({
        ...changes,
        conditions: before.reduce(
          (stored, seen) => mergeConditions(stored, seen, conditions),
          latest.conditions,
        ),
      })),
    );
  }

  private owner(): Observable<'guest' | 'user' | undefined> {
    return this.store.select(selectOwner).pipe(first());
  }
}
