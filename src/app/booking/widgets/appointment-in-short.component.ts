import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { injectTexts } from '@vylo/core/texts/texts';
import { AppointmentTimeslotComponent } from '@vylo/ui/dates/appointment-timeslot.component';
import { type AppointmentAddress, addressInOneLine } from '../public/common-appointment';

/** When and where. Stands on the last page of a booking, where it is what people take with them. */
@Component({
  selector: 'vylo-appointment-in-short',
  imports: [AppointmentTimeslotComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (isRequested()) {
      <p>{{ texts().doctor.appointment.requested }}</p>
    }
    <vylo-appointment-timeslot [startDateTime]="start()" [endDateTime]="end()" />
    @for (line of place(); track $index) {
      <p>{{ line }}</p>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      align-items: center;
      text-align: center;
    }

    vylo-appointment-timeslot {
      justify-content: center;
    }
  `,
})
export class AppointmentInShortComponent {
  protected readonly texts = injectTexts();

  readonly start = input.required<string>();
  readonly end = input<string>();
  readonly address = input<AppointmentAddress | null>();
  /** It has to be confirmed yet. */
  readonly isRequested = input(false);

  protected readonly place = computed(() =>
    [this.address()?.name, addressInOneLine(this.address())].filter(Boolean),
  );
}
