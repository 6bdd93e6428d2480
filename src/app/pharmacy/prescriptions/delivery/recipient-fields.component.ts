import { ChangeDetectionStrategy, Component, booleanAttribute, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { injectTexts } from '@vylo/core/texts/texts';
import { InputComponent } from '@vylo/ui/fields/input.component';
import type { RecipientForm } from './address-form';

/** Who lives where. */
@Component({
  selector: 'vylo-recipient-fields',
  imports: [InputComponent, ReactiveFormsModule],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let labels = texts().common.user;
    <form class="stack" [formGroup]="recipient()">
      <p>{{ texts().common.form.label.mandatoryFieldHint }}</p>
      <vylo-input formControlName="firstName" autocapitalize="words" [label]="labels.firstAndMiddleName" />
      <vylo-input formControlName="lastName" autocapitalize="words" [label]="labels.lastName" />
      <vylo-input
        formControlName="street"
        [autocomplete]="isOwn() ? 'address-line1' : 'off'"
        autocapitalize="sentences"
        [label]="labels.address.street"
      />
      <vylo-input
        formControlName="zipCode"
        [autocomplete]="isOwn() ? 'postal-code' : 'off'"
        inputmode="numeric"
        [label]="labels.address.zipCode"
      />
      <vylo-input
        formControlName="city"
        [autocomplete]="isOwn() ? 'address-level2' : 'off'"
        autocapitalize="sentences"
        [label]="labels.address.city"
      />
    </form>
  `,
  host: { class: 'stack' },
})
export class RecipientFieldsComponent {
  protected readonly texts = injectTexts();

  readonly recipient = input.required<RecipientForm>();
  /** The user's home, not somebody else's. */
  readonly isOwn = input(false, { transform: booleanAttribute });
}
