import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { inAppBrowserOpen } from '@vylo/core/store/core.actions';
import { selectLanguage } from '@vylo/profile/public/profile.selectors';
import { filter, map, switchMap } from 'rxjs/operators';
import { ChronicGuideActions, ServiceIntroActions } from '../public/chronic-guide.actions';
import { ChronicGuideService } from '../public/chronic-guide.service';
import { isSystemLink } from './system-link';

@Injectable()
export class ChronicGuideServiceIntroEffects {
  private readonly actions$ = inject(Actions);
  private readonly guide = inject(ChronicGuideService);
  private readonly language = inject(Store).selectSignal(selectLanguage);

  /** A page of the guide may lead to any of them. */
  readonly triggerLoadPages$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ChronicGuideActions.detailPageEntered, ServiceIntroActions.serviceIntroPageEntered),
      map(() => ServiceIntroActions.serviceIntroPagesLoadStarted()),
    ),
  );

  readonly loadPages$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ServiceIntroActions.serviceIntroPagesLoadStarted),
      switchMap(() =>
        this.guide.getServiceIntroPages(this.language() ?? 'de').pipe(
          map((serviceIntroPages) =>
            ServiceIntroActions.serviceIntroPagesLoadSucceeded({ serviceIntroPages }),
          ),
          mapErrorToFailure(ServiceIntroActions.serviceIntroPagesLoadFailed),
        ),
      ),
    ),
  );

  readonly buttonClicked$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ServiceIntroActions.serviceIntroButtonClicked),
      filter(({ externalLink }) => !isSystemLink(externalLink)),
      map(({ externalLink }) => inAppBrowserOpen({ url: externalLink, obfuscateUrl: true })),
    ),
  );
}
