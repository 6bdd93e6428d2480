import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { PlaceholderPipe } from '@vylo/core/texts/placeholder.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { getInsurerName } from '@vylo/profile/public/insurer-lookup';
import { NewYearConfirmationActions } from '@vylo/onboarding/public/insurer-select.actions';
import { selectInsuranceId } from '@vylo/profile/public/profile.selectors';
import { VyloPlusHeaderComponent } from '@vylo/onboarding/widgets/vylo-plus-header.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { LegalAgreementComponent } from '@vylo/identity/widgets/legal-agreement.component';
import { InsurerListComponent } from '../insurer-select/insurer-list.component';
import { WaitingComponent } from '../insurer-select/waiting.component';
import { VyloPlusService } from '../upgrade/vylo-plus.service';

/** Asks once a year whether the insurer is still the same. */
@Component({
  selector: 'vylo-new-year-confirm-insurer',
  imports: [
    ButtonComponent,
    InsurerListComponent,
    IonContent,
    LegalAgreementComponent,
    PlaceholderPipe,
    VyloPlusHeaderComponent,
    WaitingComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './new-year-confirm-insurer.component.html',
  styles: `
    vylo-legal-agreement {
      margin-top: var(--vylo-space-xl);
      color: var(--vylo-color-neutral-80);
      font: var(--vylo-text-label);
    }
  `,
  host: { class: 'page-holder' },
})
export class NewYearConfirmInsurerComponent {
  private readonly relay = inject(VyloPlusService);
  private readonly store = inject(Store);
  private readonly isPreview = this.store.selectSignal(selectIsPreviewUser);

  protected readonly texts = injectTexts();
  protected readonly currentYear = new Date().getFullYear();
  protected readonly insurerId = this.store.selectSignal(selectInsuranceId);
  protected readonly insurerName = computed(
    () => getInsurerName(this.insurerId()) ?? this.texts().common.user.unknown,
  );
  protected readonly showFullList = signal(false);
  protected readonly isSaving = signal(false);

  constructor() {
    const actions$ = inject(Actions).pipe(takeUntilDestroyed());
    actions$.pipe(ofType(NewYearConfirmationActions.insurerSelectedSucceeded)).subscribe(() => {
      this.relay.updateHeader({ cancelButton: undefined });
      this.relay.finishAction();
    });
    // Nobody is held up by a question that cannot be answered now: home asks again.
    actions$
      .pipe(ofType(NewYearConfirmationActions.insurerSelectedFailed))
      .subscribe(() => this.relay.finishAction({ dismiss: true }));
  }

  protected onSelectInsurer(insurerId: string): void {
    if (this.isPreview()) {
      this.store.dispatch(NewYearConfirmationActions.insurerSelectedByGuestAfterNewYear({ insurerId }));
      // The next step, loading the details, is for users with an account.
      this.relay.finishAction({ dismiss: true });
    } else {
      this.isSaving.set(true);
      // The answer may never come.
      this.relay.updateHeader({
        cancelButton: {
          textFn: ({ common }) => common.actions.cancel,
          onClick: () => this.relay.finishAction({ dismiss: true }),
        },
      });
      this.store.dispatch(NewYearConfirmationActions.insurerSelected({ insurerId }));
    }
  }
}
