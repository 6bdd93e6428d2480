import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Store } from '@ngrx/store';
import { DateFnsService } from '@vylo/core/dates/date-fns.service';
import { showTimeZoneWarning } from '@vylo/core/dates/relative-date-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectPerson } from '@vylo/profile/public/profile.selectors';
import { type Person, describeUnlessUser } from '@vylo/profile/public/person';
import { type AppointmentAddress, addressInOneLine } from '../public/common-appointment';

/** When and where, and for whom unless it is the user. Stands on the last page of a booking, where it is what people take with them. */
@Component({
  selector: 'vylo-appointment-in-short',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (isRequested()) {
      <p>{{ texts().doctor.appointment.requested }}</p>
    }
    <p class="when">{{ when() }}</p>
    @if (otherPatient(); as name) {
      <p>{{ texts().common.form.label.for }} {{ name }}</p>
    }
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
  private readonly user = inject(Store).selectSignal(selectPerson);

  protected readonly texts = injectTexts();

  readonly start = input.required<string>();
  readonly end = input<string>();
  readonly address = input<AppointmentAddress | null>();
  /** In place of the address, where nobody has to go anywhere. */
  readonly consultation = input<string>();
  readonly patient = input<Person>();
  /** The practice has yet to confirm the appointment. */
  readonly isRequested = input(false);

  protected readonly when = computed(() => {
    const time = this.dates.formatAppointment(this.start(), this.end());
    return showTimeZoneWarning() ? `${time} (${this.texts().common.appointments.swissTime})` : time;
  });
  protected readonly otherPatient = computed(() => describeUnlessUser(this.patient() ?? {}, this.user()));
  protected readonly place = computed(() =>
    [this.address()?.name, this.consultation() ?? addressInOneLine(this.address())].filter(Boolean),
  );
}
