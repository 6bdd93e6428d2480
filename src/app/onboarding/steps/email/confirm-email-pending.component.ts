import type { HttpErrorResponse } from '@angular/common/http';
import { ChangeDetectionStrategy, Component, computed, inject, output } from '@angular/core';
import { outputFromObservable, takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { Store } from '@ngrx/store';
import { environment } from '@vylo/core/settings/environment';
import { fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { SharedAuthService } from '@vylo/identity/public/shared-auth.service';
import { SharedAuthActions, selectIsEmailVerified } from '@vylo/identity/public/shared-auth.store';
import { EmailConfirmationActions } from '@vylo/onboarding/public/email-confirmation.actions';
import { selectMail } from '@vylo/profile/public/profile.selectors';
import { NEVER, of } from 'rxjs';
import { catchError, first, repeat } from 'rxjs/operators';
import { StepIntroComponent } from '../step-intro.component';

const PAUSE_BETWEEN_CHECKS = 6000 * environment.waitTimeFactor;
const REFUSALS = [401, 403];

/** Waits until the user has opened the link in the mail, on whatever device. */
@Component({
  selector: 'vylo-confirm-email-pending',
  imports: [IonSpinner, StepIntroComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './confirm-email-pending.component.html',
  styleUrl: './confirm-email-pending.component.scss',
})
export class ConfirmEmailPendingComponent {
  private readonly auth = inject(SharedAuthService);
  private readonly store = inject(Store);
  private readonly userEmail = this.store.selectSignal(selectMail);

  readonly confirmed = outputFromObservable(this.store.select(selectIsEmailVerified).pipe(first(Boolean)));
  /** The address is not the right one. */
  readonly emailChange = output();

  protected readonly texts = injectTexts();
  protected readonly isVerified = this.store.selectSignal(selectIsEmailVerified);
  protected readonly intro = computed(() => {
    const { start, summary } = this.texts().vyloPlus;
    const userEmail = this.userEmail() ?? '';
    return {
      ...start.emailConfirmation,
      description: fillPlaceholders(summary.confirmMail.infoText, { userEmail }),
    };
  });

  /** A bad connection ends no wait; only who may not ask stops asking. */
  private readonly confirmEmailPoller$ = this.auth.isEmailConfirmed().pipe(
    catchError(({ status }: HttpErrorResponse) => (REFUSALS.includes(status) ? NEVER : of(false))),
    repeat({ delay: PAUSE_BETWEEN_CHECKS }),
    first(Boolean),
  );

  constructor() {
    this.confirmEmailPoller$
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.store.dispatch(SharedAuthActions.emailConfirmationSucceeded()));
  }

  protected sendAgain(): void {
    this.store.dispatch(EmailConfirmationActions.sendEmailConfirmationTriggered());
  }
}
