import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { DateFnsService } from '@vylo/core/dates/date-fns.service';
import { DateFormat } from '@vylo/core/dates/date-format';
import { injectTexts } from '@vylo/core/texts/texts';
import { CardComponent } from '@vylo/ui/cards/card.component';
import type { Prescription } from '../public/prescription';

/** For whom a prescription is. */
@Component({
  selector: 'vylo-prescription-patient-card',
  imports: [CardComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-card>
      <dl class="labelled-values">
        <dt>{{ texts().common.user.name }}</dt>
        <dd>{{ patient().name }}</dd>
        @if (patient().birthDate; as birthDate) {
          <dt>{{ texts().common.user.birthdate }}</dt>
          <dd>{{ dates.formatLocalDate(birthDate, format) }}</dd>
        }
      </dl>
    </vylo-card>
  `,
  host: { class: 'stack' },
})
export class PrescriptionPatientCardComponent {
  protected readonly dates = inject(DateFnsService);
  protected readonly texts = injectTexts();
  protected readonly format = DateFormat.DISPLAY;

  readonly patient = input.required<NonNullable<Prescription['patient']>>();
}
