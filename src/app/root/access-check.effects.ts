import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { routerNavigatedAction } from '@ngrx/router-store';
import { logger } from '@vylo/core/logger/logger';
import { RedirectKey } from '@vylo/core/store/redirects';
import { AccessRequirementsService } from '@vylo/services/public/access-requirements.service';
import { ServiceRepoService } from '@vylo/services/public/service-repo.service';
import { UnlockedService } from '@vylo/services/public/unlocked.service';
import { VyloPlusModalService } from '@vylo/onboarding/widgets/vylo-plus-modal.service';
import { distinctUntilChanged, filter, map, switchMap, tap } from 'rxjs/operators';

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
  private readonly unlocked = inject(UnlockedService);

  /** Whoever has gone on to another page wants something else by now. */
  readonly forgetUnlocked$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(routerNavigatedAction),
        map(({ payload }) => payload.event.urlAfterRedirects.split('?')[0]),
        distinctUntilChanged(),
        tap(() => this.unlocked.service.set(undefined)),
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
        switchMap((service) => {
          const checks = this.services.getAccessChecks(service);
          const vyloPlusActions = this.requirements.resolveRequiredActions(checks, true);
          return this.modals
            .openVyloPlusModal({ vyloPlusActions, canDismiss: true, serviceFeature: service })
            .pipe(tap(({ dismiss }) => !dismiss && this.unlocked.service.set(service)));
        }),
      ),
    { dispatch: false },
  );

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
