import { ChangeDetectionStrategy, Component, booleanAttribute, input } from '@angular/core';
import { type FormControl, ReactiveFormsModule } from '@angular/forms';
import { injectTexts } from '@vylo/core/texts/texts';
import { InputComponent } from '@vylo/ui/fields/input.component';
import type { FlowSummary } from '../../public/flow';

/** Where somebody lives and how they are insured, as far as the provider wants to know. */
@Component({
  selector: 'vylo-home-fields',
  imports: [InputComponent, ReactiveFormsModule],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let labels = texts().common.user;
    @if (requirements().addressRequirement !== 'hidden') {
      <vylo-input
        [formControl]="person().street"
        [autocomplete]="isOwn() ? 'address-line1' : 'off'"
        autocapitalize="sentences"
        [label]="labels.address.street"
      />
      <vylo-input
        [formControl]="person().zipCode"
        [autocomplete]="isOwn() ? 'postal-code' : 'off'"
        inputmode="numeric"
        [label]="labels.address.zipCode"
      />
      <vylo-input
        [formControl]="person().city"
        [autocomplete]="isOwn() ? 'address-level2' : 'off'"
        autocapitalize="sentences"
        [label]="labels.address.city"
      />
    }
    @if (requirements().insuranceCardNumberRequirement !== 'hidden') {
      <vylo-input
        [formControl]="person().cardNumber"
        inputmode="numeric"
        [label]="labels.basicInsuranceCardNumber"
      />
    }
  `,
  host: { class: 'stack' },
})
export class HomeFieldsComponent {
  protected readonly texts = injectTexts();

  readonly person =
    input.required<Record<'street' | 'zipCode' | 'city' | 'cardNumber', FormControl<string>>>();
  /** The user's, not somebody else's. */
  readonly isOwn = input(false, { transform: booleanAttribute });
  readonly requirements = input.required<FlowSummary['requirements']>();
}
