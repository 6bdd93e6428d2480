import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { InAppBrowserService } from '@vylo/core/device/in-app-browser.service';
import { logger } from '@vylo/core/logger/logger';
import { NotifyService } from '@vylo/core/modals/notify.service';
import * as CoreActions from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { EMPTY, defer } from 'rxjs';
import { catchError, switchMap } from 'rxjs/operators';

/** Opens web pages above the app: at once, or they would cover what somebody has gone to since. */
@Injectable()
export class WebPageEffects {
  private readonly actions$ = inject(Actions);
  private readonly browser = inject(InAppBrowserService);
  private readonly notify = inject(NotifyService);
  private readonly texts = injectTexts();

  readonly inAppBrowserOpen$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CoreActions.inAppBrowserOpen, CoreActions.openRozaDoror),
        switchMap(({ url }) =>
          defer(() => this.browser.open(url)).pipe(
            catchError((error: unknown) => {
              logger.error('inAppBrowserLoadError', error);
              void this.notify.notifyError(this.texts().common.error.inAppBrowserLoadError);
              return EMPTY;
            }),
          ),
        ),
      ),
    { dispatch: false },
  );
}
