import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store, createSelector } from '@ngrx/store';
import { AirshipService } from '@vylo/analytics/public/airship.service';
import { SnowPlowService } from '@vylo/analytics/public/snow-plow.service';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { topOverlay } from '@vylo/core/modals/modal.service';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { injectIsShown } from '@vylo/core/navigation/is-shown';
import { goAsRoot, goHomeOrToPendingRedirects } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { ExperimentDefinitions } from '@vylo/home/public/experiments';
import { LayoutActions, selectExperiment } from '@vylo/home/public/layout.store';
import { selectIsLoggedIn, selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { BasicInsuranceService } from '@vylo/profile/public/basic-insurance.service';
import { HelloPageActions, InsurerSelectActions } from '@vylo/onboarding/public/insurer-select.actions';
import { RecoFlowActions } from '@vylo/onboarding/public/reco-flow.actions';
import {
  selectBasicInsurance,
  selectInsurer,
  selectProfile,
  selectTrackingGroupId,
} from '@vylo/profile/public/profile.selectors';
import { withoutOldDetails } from '@vylo/profile/public/replaced-insurance';
import { VyloPlusActionType } from '@vylo/onboarding/public/upgrade-flow';
import { VyloPlusModalService } from '@vylo/onboarding/widgets/vylo-plus-modal.service';
import { of, timer } from 'rxjs';
import { filter, ignoreElements, map, switchMap, takeUntil, tap } from 'rxjs/operators';

/** Milliseconds in which a new user sees the app before an account is offered. */
const TIME_TO_LOOK_AROUND = 4000;

/** Undefined as long as a user's profile has not come from the server: the insurer may be in there. */
const selectLacksInsurer = createSelector(
  selectInsurer,
  selectIsPreviewUser,
  selectProfile,
  (insurer, isGuest, profile) => {
    if (insurer) return false;
    return isGuest || profile?.userId ? true : undefined;
  },
);

/** Everybody has an insurer: the choice comes up until there is one, and decides what follows. */
@Injectable()
export class InsurerSelectEffects {
  private readonly actions$ = inject(Actions);
  private readonly airship = inject(AirshipService);
  private readonly analytics = inject(SnowPlowService);
  private readonly insurance = inject(BasicInsuranceService);
  private readonly modals = inject(VyloPlusModalService);
  private readonly notify = inject(NotifyService);
  private readonly store = inject(Store);
  private readonly isGuest = this.store.selectSignal(selectIsPreviewUser);
  private readonly isShown = injectIsShown();
  private readonly isLoggedIn = this.store.selectSignal(selectIsLoggedIn);
  private readonly trackingGroupId = this.store.selectSignal(selectTrackingGroupId);
  private readonly stored = this.store.selectSignal(selectBasicInsurance);
  private readonly texts = injectTexts();
  private readonly flowStarted$ = this.actions$.pipe(ofType(RecoFlowActions.recoFlowStarted));

  readonly insurerSelectAfterOnboarding$ = createEffect(() =>
    this.actions$.pipe(
      ofType(LayoutActions.homePageEntered, HelloPageActions.selectInsuranceFallbackPageEntered),
      // Home may have been left for the emergency numbers before this was there.
      filter(() => !this.isShown('/sos')),
      switchMap(() =>
        this.isGuest() || this.isLoggedIn()
          ? this.askForInsurer()
          : // Nobody is there whose choice could be kept.
            of(goAsRoot({ path: ['/auth/login'] })),
      ),
    ),
  );

  readonly insuranceSelectedForPreview$ = createEffect(() =>
    this.actions$.pipe(
      ofType(InsurerSelectActions.insurerSelected, HelloPageActions.getStartedClicked),
      filter(({ insurerId }) => Boolean(insurerId) && this.isGuest()),
      tap(() => void this.trackGuest()),
      map(() => InsurerSelectActions.onboardingCompleted()),
    ),
  );

  readonly saveSelectedInsuranceForLoggedIn$ = createEffect(() =>
    this.actions$.pipe(
      ofType(InsurerSelectActions.insurerSelected),
      filter(() => this.isLoggedIn()),
      switchMap(({ insurerId }) =>
        this.insurance.savePartial(withoutOldDetails({ insurerId }, this.stored())).pipe(
          map((basicInsurance) => InsurerSelectActions.insurerSelectedSucceeded({ basicInsurance })),
          mapErrorToFailure(InsurerSelectActions.insurerSelectedFailed),
        ),
      ),
    ),
  );

  readonly notifyFailure$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(InsurerSelectActions.insurerSelectedFailed),
        tap(() => this.notify.notifyError(this.texts().common.error.actionFailed)),
      ),
    { dispatch: false },
  );

  readonly onboardingCompleted$ = createEffect(() =>
    this.actions$.pipe(
      ofType(InsurerSelectActions.onboardingCompleted),
      map(() => goHomeOrToPendingRedirects()),
    ),
  );

  readonly userIntentSelected$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        InsurerSelectActions.userIntentSelected,
        InsurerSelectActions.userIntentSkipped,
        InsurerSelectActions.userCommentFinished,
      ),
      map((action) => {
        if (!this.isLoggedIn() && this.takesPartIn('REGISTRATION_DURING_SELECT_INSURER')) {
          return InsurerSelectActions.registerFromInsurerSelectFlowStarted();
        }
        if (!this.isLoggedIn() && this.takesPartIn('REGISTRATION_AFTER_SELECT_INSURER')) {
          return InsurerSelectActions.registerAfterInsurerSelectFlowFinished();
        }
        const serviceType = 'serviceType' in action ? action.serviceType : undefined;
        return serviceType && this.takesPartIn('SERVICE_RECOMMENDATION_AFTER_SELECT_INSURER')
          ? InsurerSelectActions.serviceRecommendationFromInsurerSelectFlowStarted({ serviceType })
          : InsurerSelectActions.finishInsurerSelectedAction();
      }),
    ),
  );

  readonly insurerSelectFlowFinished$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        InsurerSelectActions.registerFromInsurerSelectFlowFinished,
        InsurerSelectActions.registerAfterInsurerSelectFlowFinished,
      ),
      map(() => InsurerSelectActions.finishInsurerSelectedAction()),
    ),
  );

  readonly openRegistrationModalAfterInsurerFlow$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(InsurerSelectActions.registerAfterInsurerSelectFlowFinished),
        // Who opens a service meanwhile is offered an account there.
        switchMap(() => timer(TIME_TO_LOOK_AROUND).pipe(takeUntil(this.flowStarted$))),
        // Elsewhere it would lie over what somebody is typing. It isn't made up for later.
        filter(() => this.isShown('/page/home') && !topOverlay()),
        switchMap(() =>
          this.modals.openWhile(this.store.select(selectIsPreviewUser), {
            vyloPlusActions: [VyloPlusActionType.REGISTER],
            canDismiss: true,
          }),
        ),
      ),
    { dispatch: false },
  );

  private askForInsurer() {
    return this.modals
      .openWhile(this.store.select(selectLacksInsurer), {
        vyloPlusActions: [VyloPlusActionType.INSURER_SELECT],
        modalId: 'modal_user_intent',
      })
      .pipe(ignoreElements());
  }

  private takesPartIn(experiment: keyof typeof ExperimentDefinitions): boolean {
    return this.store.selectSignal(selectExperiment(ExperimentDefinitions[experiment]))();
  }

  /** Nobody waits for this: whoever measures the app must not keep anybody from using it. */
  private async trackGuest(): Promise<void> {
    this.analytics.optInTracking();
    await this.airship.identify(`preview|${crypto.randomUUID()}`);
    await this.airship.setProfileAttributes({ trackingGroupId: this.trackingGroupId() });
  }
}
