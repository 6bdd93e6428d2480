import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { injectTexts } from '@vylo/core/texts/texts';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { FormatPhonePipe } from '@vylo/ui/cards/format-phone.pipe';
import { GenderComponent } from '@vylo/ui/choices/gender.component';
import { RadioGroupComponent } from '@vylo/ui/choices/radio-group.component';
import { DateComponent } from '@vylo/ui/dates/date.component';
import { InputComponent } from '@vylo/ui/fields/input.component';
import type { FlowSummary } from '../../public/flow';
import { HomeFieldsComponent } from './home-fields.component';
import type { SummaryForm } from './summary-form';

/** For whom the appointment is, and what the provider wants to know of them. */
@Component({
  selector: 'vylo-summary-person',
  imports: [
    CardComponent,
    DateComponent,
    FormatPhonePipe,
    GenderComponent,
    HomeFieldsComponent,
    InputComponent,
    RadioGroupComponent,
    ReactiveFormsModule,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './summary-person.component.html',
  host: { class: 'stack' },
  styles: `
    hr {
      width: 100%;
      border: 0;
      border-top: 1px solid var(--vylo-color-neutral-40);
    }

    .contact {
      overflow-wrap: anywhere;
    }
  `,
})
export class SummaryPersonComponent {
  protected readonly texts = injectTexts();

  readonly form = input.required<SummaryForm>();
  readonly summary = input.required<FlowSummary>();
  readonly isForOther = input.required<boolean>();

  protected readonly holders = computed(() => {
    const { forMe, forOtherPerson } = this.texts().common.appointments.booking;
    return [
      { label: forMe, value: false },
      { label: forOtherPerson, value: true },
    ];
  });
  protected readonly hasHomeFields = computed(() => {
    const { addressRequirement, insuranceCardNumberRequirement } = this.summary().requirements;
    return addressRequirement !== 'hidden' || insuranceCardNumberRequirement !== 'hidden';
  });
}
