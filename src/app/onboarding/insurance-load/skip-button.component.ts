import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { InsuranceModelActions } from '@vylo/onboarding/public/insurance-model.actions';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { selectInsuranceId } from '@vylo/profile/public/profile.selectors';
import { VyloPlusService } from '../upgrade/vylo-plus.service';

/** The way out where loading the details is optional; such a flow may have no other. */
@Component({
  selector: 'vylo-skip-button',
  imports: [ButtonComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (isOptional) {
      <p>{{ texts().auth.insuranceDetails.skipInfo }}</p>
      <vylo-button
        data-back-button
        type="secondary"
        [buttonText]="texts().common.buttons.skip"
        (buttonClick)="skip()"
      />
    }
  `,
  styles: `
    p {
      margin: var(--vylo-space-s) 0;
      text-align: center;
    }
  `,
})
export class SkipButtonComponent {
  private readonly store = inject(Store);
  private readonly insurerId = this.store.selectSignal(selectInsuranceId);

  protected readonly isOptional = inject(VyloPlusService).context.isOptional;
  protected readonly texts = injectTexts();

  protected skip(): void {
    this.store.dispatch(InsuranceModelActions.insuranceDetailsSkipped({ insurerId: this.insurerId() }));
  }
}
