import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Store } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { closeLoadingSpinnerOverlay, openLoadingSpinnerOverlay } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { KycActions } from '@vylo/identity/public/kyc.actions';
import { selectKycStatus, selectKycTransaction } from '@vylo/profile/public/profile.selectors';
import { KycStatus, type KycTransaction } from '@vylo/profile/public/user-profile';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { IconComponent } from '@vylo/ui/icon/icon.component';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { PageResultFooterComponent } from '@vylo/profile/widgets/page-result-footer.component';
import { EMPTY, type Observable, type Subscription, of, timer } from 'rxjs';
import { distinctUntilChanged, filter, finalize, map, switchMap, take, takeWhile, tap } from 'rxjs/operators';

/** Milliseconds from one question for the result to the next. */
const INTERVAL = 5000;
const MAX_CHECKS = 12;

type Transaction = KycTransaction | undefined;

const isUndecided = (transaction: Transaction): boolean =>
  !transaction || transaction.status === KycStatus.UNVERIFIED;

function isKnown(transaction: Transaction): boolean {
  const isKnown = !transaction || Object.values(KycStatus).includes(transaction.status);
  if (!isKnown) logger.error('Unknown KYC transactions status', transaction?.status);
  return isKnown;
}

/** The provider's page leads here: it waits for the result and tells it. */
@Component({
  selector: 'vylo-auth-kyc-finished',
  imports: [
    ButtonComponent,
    IconComponent,
    IonContent,
    PageResultContentComponent,
    PageResultFooterComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './kyc-finished.component.html',
  styleUrl: './kyc-finished.component.scss',
})
export class KycFinishedComponent {
  private readonly store = inject(Store);
  private waiting: Subscription | undefined;

  protected readonly texts = injectTexts();
  protected readonly status = this.store.selectSignal(selectKycStatus);

  ionViewWillEnter(): void {
    this.waiting = this.store
      .select(selectKycTransaction)
      .pipe(
        distinctUntilChanged((before, now) => before?.status === now?.status),
        filter(isKnown),
        takeWhile(isUndecided, true),
        switchMap((transaction) => this.findFailure(transaction)),
        take(1),
      )
      .subscribe((transaction) => this.store.dispatch(KycActions.verificationFailed({ transaction })));
  }

  ionViewWillLeave(): void {
    this.waiting?.unsubscribe();
  }

  protected complete(): void {
    this.store.dispatch(KycActions.kycCompleted());
  }

  private findFailure(transaction: Transaction): Observable<KycTransaction> {
    if (transaction?.status === KycStatus.ERROR) return of(transaction);
    if (transaction?.status === KycStatus.UNVERIFIED) return this.poll(transaction);
    if (!transaction) this.store.dispatch(KycActions.checkKycTransaction());
    return EMPTY;
  }

  /** Emits when no result came in time. Then there is no single field to blame. */
  private poll(transaction: KycTransaction): Observable<KycTransaction> {
    this.store.dispatch(
      openLoadingSpinnerOverlay({
        options: {
          message: this.texts().auth.kyc.waitVerification,
          backdropDismiss: false,
          cssClass: 'loading-spinner-overlay',
        },
      }),
    );
    return timer(INTERVAL, INTERVAL).pipe(
      tap((tick) => {
        if (tick < MAX_CHECKS) this.store.dispatch(KycActions.checkKycTransaction());
      }),
      filter((tick) => tick === MAX_CHECKS),
      map(() => ({ ...transaction, status: KycStatus.ERROR, firstName: '', lastName: '', birthdate: '' })),
      finalize(() => this.store.dispatch(closeLoadingSpinnerOverlay())),
    );
  }
}
