import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { DateFnsService } from '@vylo/core/dates/date-fns.service';
import { showTimeZoneWarning } from '@vylo/core/dates/relative-date-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { type AppointmentAddress, addressInOneLine } from '../public/common-appointment';

/** When and where. Stands on the last page of a booking, where it is what people take with them. */
@Component({
  selector: 'vylo-appointment-in-short',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (isRequested()) {
      <p>{{ texts().doctor.appointment.requested }}</p>
    }
    <p class="when">{{ when() }}</p>
    @for (line of place(); track $index) {
      <p>{{ line }}</p>
    }
  `,
  styles: `
    :host {
      display: block;
      text-align: center;
    }

    .when {
      font: var(--vylo-text-answer);
    }
  `,
})
export class AppointmentInShortComponent {
  private readonly dates = inject(DateFnsService);

  protected readonly texts = injectTexts();

  readonly start = input.required<string>();
  readonly end = input<string>();
  readonly address = input<AppointmentAddress | null>();
  /** In place of the address, where nobody has to go anywhere. */
  readonly consultation = input<string>();
  /** The practice has yet to confirm the appointment. */
  readonly isRequested = input(false);

  protected readonly when = computed(() => {
    const time = this.dates.formatAppointment(this.start(), this.end());
    return showTimeZoneWarning() ? `${time} (${this.texts().common.appointments.swissTime})` : time;
  });
  protected readonly place = computed(() =>
    [this.address()?.name, this.consultation() ?? addressInOneLine(this.address())].filter(Boolean),
  );
}
