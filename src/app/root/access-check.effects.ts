import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { routerNavigatedAction } from '@ngrx/router-store';
import { logger } from '@vylo/core/logger/logger';
import { RedirectKey } from '@vylo/core/store/redirects';
import { AccessRequirementsService } from '@vylo/onboarding/public/services/access-requirements.service';
import { ServiceRepoService } from '@vylo/onboarding/public/services/service-repo.service';
import { VyloPlusModalService } from '@vylo/onboarding/widgets/vylo-plus-modal.service';
import { filter, map, switchMap, tap } from 'rxjs/operators';

/**
 * Whoever leaves the upgrade flow for a login or an identity check comes back by a link
 * that names the service they wanted. What it still needs comes up again.
 */
@Injectable()
export class AccessCheckEffects {
  private readonly actions$ = inject(Actions);
  private readonly modals = inject(VyloPlusModalService);
  private readonly requirements = inject(AccessRequirementsService);
  private readonly router = inject(Router);
  private readonly services = inject(ServiceRepoService);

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
          return this.modals.openVyloPlusModal({
            vyloPlusActions,
            canDismiss: true,
            serviceFeature: service,
          });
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
