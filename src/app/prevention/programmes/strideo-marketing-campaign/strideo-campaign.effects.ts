import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapErrorToAction } from '@vylo/core/logger/map-error-to-failure';
import { WaitingService } from '@vylo/core/modals/waiting.service';
import {
  go,
  notifyError,
  notifySuccess,
  strideoResendEmailActionLinkClicked,
} from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { exhaustMap, filter, map } from 'rxjs/operators';
import { strideoEmailReSendClicked } from '../../public/strideo.actions';
import { StrideoService } from '../../public/strideo.service';

@Injectable()
export class StrideoCampaignEffects {
  private readonly actions$ = inject(Actions);
  private readonly router = inject(Router);
  private readonly strideo = inject(StrideoService);
  private readonly texts = injectTexts();
  private readonly waiting = inject(WaitingService);

  readonly strideoEmailSendClicked$ = createEffect(() =>
    this.actions$.pipe(
      ofType(strideoEmailReSendClicked),
      // A second tap would send a second e-mail.
      exhaustMap(({ showSuccessNotification }) => {
        const tappedAt = this.router.url;
        return this.waiting.until(this.strideo.sendPromotionCode()).pipe(
          // Who has gone elsewhere meanwhile stays there.
          filter(() => this.router.url === tappedAt),
          map(() =>
            showSuccessNotification
              ? notifySuccess({ message: this.texts().auth.messages.sentEmailConfirmation })
              : go({ path: ['/strideo-marketing-campaign/overview'], extras: { state: { isSent: true } } }),
          ),
          mapErrorToAction(() => notifyError({ message: this.texts().common.error.actionFailed })),
        );
      }),
    ),
  );

  readonly strideoReSendEmailClicked$ = createEffect(() =>
    this.actions$.pipe(
      ofType(strideoResendEmailActionLinkClicked),
      map(() => strideoEmailReSendClicked({ showSuccessNotification: true })),
    ),
  );
}
