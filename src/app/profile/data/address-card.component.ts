import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { type FormControl, type FormGroup, ReactiveFormsModule } from '@angular/forms';
import { injectTexts } from '@vylo/core/texts/texts';
import { InputComponent } from '@vylo/ui/fields/input.component';
import { MissingAnswerComponent } from './missing-answer.component';

export type AddressForm = FormGroup<Record<'street' | 'zipCode' | 'city', FormControl<string | null>>>;

/** The fields for the home address. */
@Component({
  selector: 'vylo-address-card',
  imports: [InputComponent, MissingAnswerComponent, ReactiveFormsModule],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let labels = texts().common.user.address;
    <h2>{{ labels.title }}</h2>
    <form class="stack" [formGroup]="address()">
      <div>
        <vylo-input
          formControlName="street"
          autocomplete="address-line1"
          autocapitalize="sentences"
          [label]="labels.street"
        />
        <vylo-missing-answer [control]="address().controls.street" />
      </div>
      <div>
        <vylo-input
          formControlName="zipCode"
          autocomplete="postal-code"
          inputmode="numeric"
          [label]="labels.zipCode"
        />
        <vylo-missing-answer [control]="address().controls.zipCode" />
      </div>
      <div>
        <vylo-input
          formControlName="city"
          autocomplete="address-level2"
          autocapitalize="sentences"
          [label]="labels.city"
        />
        <vylo-missing-answer [control]="address().controls.city" />
      </div>
    </form>
  `,
  host: { class: 'stack' },
})
export class AddressCardComponent {
  protected readonly texts = injectTexts();

  readonly address = input.required<AddressForm>();
}
