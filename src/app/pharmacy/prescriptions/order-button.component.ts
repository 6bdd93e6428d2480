import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { go } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';

/** Leads to the prescriptions, or first to all that is needed for an order. */
@Component({
  selector: 'vylo-order-medication-button',
  imports: [ButtonComponent, ServiceDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-button
      *vyloService="'OrderMedication'; checksCompleted: open"
      [buttonText]="
        isGuest() ? texts().common.actions.createAccount : texts().services.ORDER_MEDICATION.title
      "
      (buttonClick)="open()"
    />
  `,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class OrderMedicationButtonComponent {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly isGuest = this.store.selectSignal(selectIsPreviewUser);

  protected readonly open = (): void => this.store.dispatch(go({ path: ['/prescription/overview'] }));
}
