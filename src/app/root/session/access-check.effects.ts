import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { routerNavigatedAction } from '@ngrx/router-store';
import { Store } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { loginGivenUp } from '@vylo/core/store/core.actions';
import { RedirectKey } from '@vylo/core/store/redirects';
import { KycActions } from '@vylo/identity/public/kyc.actions';
import { selectIsUserKnown } from '@vylo/profile/public/profile.selectors';
import { AccessRequirementsService } from '@vylo/services/public/access-requirements.service';
import { ServiceRepoService } from '@vylo/services/public/service-repo.service';
import { type GuardedElement, UnlockedService } from '@vylo/services/public/unlocked.service';
import { RegisterActions } from '@vylo/onboarding/public/register.actions';
import { VyloPlusModalService } from '@vylo/onboarding/widgets/vylo-plus-modal.service';
import { distinctUntilChanged, filter, first, map, switchMap, tap } from 'rxjs/operators';

/**
 * Whoever leaves the upgrade flow for a login or an identity check comes back by a link
 * that names the service they wanted. What it still needs comes up again, and then the service itself.
 */
@Injectable()
export class AccessCheckEffects {
  private readonly actions$ = inject(Actions);
  private readonly modals = inject(VyloPlusModalService);
  private readonly requirements = inject(AccessRequirementsService);
  private readonly router = inject(Router);
  private readonly services = inject(ServiceRepoService);
  private readonly store = inject(Store);
  private readonly unlocked = inject(UnlockedService);
  private left: GuardedElement | undefined;

  /** Links come from everywhere: only who left by a tap of their own finds it done when they are back. */
  readonly rememberWhoLeft$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(
          RegisterActions.loginFromRecoFlowStarted,
          RegisterActions.registerFromRecoFlowStarted,
          KycActions.kycFromRecoFlowStarted,
          loginGivenUp,
        ),
        map((action) =>
          'redirectUrl' in action ? action.redirectUrl.query?.[RedirectKey.START_ACCESS_CHECK] : undefined,
        ),
        tap((service) => {
          const { stopped } = this.unlocked;
          this.left = stopped?.service === service ? stopped : undefined;
        }),
      ),
    { dispatch: false },
  );

  /** Whoever has gone on to another page wants something else by now. */
  readonly forgetUnlocked$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(routerNavigatedAction),
        map(({ payload }) => payload.event.urlAfterRedirects.split('?')[0]),
        distinctUntilChanged(),
        tap(() => this.unlocked.element.set(undefined)),
      ),
    { dispatch: false },
  );

  readonly openMissingSteps$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(routerNavigatedAction),
        map(({ payload }) => payload.event.urlAfterRedirects),
        map((url) => this.router.parseUrl(url).queryParamMap.get(RedirectKey.START_ACCESS_CHECK)),
        filter(Boolean),
        tap(() => this.forgetLink()),
        switchMap((service) =>
          this.store.select(selectIsUserKnown).pipe(
            first(Boolean),
            map(() => service),
          ),
        ),
        switchMap((service) => {
          const checks = this.services.getAccessChecks(service);
          const vyloPlusActions = this.requirements.resolveRequiredActions(checks, true);
          return this.modals
            .openVyloPlusModal({ vyloPlusActions, canDismiss: true, serviceFeature: service })
            .pipe(tap(({ dismiss }) => this.goOn(service, !dismiss)));
        }),
      ),
    { dispatch: false },
  );

  private goOn(service: string, isComplete: boolean): void {
    if (isComplete && this.left?.service === service) this.unlocked.element.set(this.left);
    this.left = undefined;
  }

  private forgetLink(): void {
    this.router
      .navigate([], {
        queryParams: { [RedirectKey.START_ACCESS_CHECK]: null },
        queryParamsHandling: 'merge',
        replaceUrl: true,
      })
      .catch((error: unknown) => logger.error('Removing of query param failed', error));
  }
}
