import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { showTimeZoneWarning } from '@vylo/core/dates/relative-date-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import type { CommonAppointment } from '@vylo/booking/public/common-appointment';
import { AppointmentCardLargeComponent } from '@vylo/booking/widgets/appointment-card-large.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { FormatPhonePipe } from '@vylo/ui/cards/format-phone.pipe';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import type { CallbackSlot } from '../public/callback-slot';

/** When the phone will ring, and which one. Without a number its content takes that place. */
@Component({
  selector: 'vylo-callback-summary',
  imports: [AppointmentCardLargeComponent, CardComponent, FormatPhonePipe, NoticeComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-appointment-card-large
      titleIcon="vylo-feature-telemedicine-s"
      showContactData
      [appointment]="appointment()"
      [title]="texts().wallet.appointments.telemedicine"
      [showButton]="canChange()"
      [buttonText]="texts().common.appointments.changeTime"
      (buttonClick)="changeClick.emit()"
    />
    @if (isAbroad) {
      <vylo-notice type="info" [infoText]="texts().common.appointments.appointmentsInSwissTime" />
    }
    <h2>{{ texts().telemedicine.book.phoneNumber.title }}</h2>
    @if (phoneNumber(); as number) {
      <vylo-card>
        <p class="label">{{ texts().common.user.phoneNumber }}</p>
        <p>{{ number | formatPhone }}</p>
      </vylo-card>
    } @else {
      <ng-content />
    }
  `,
  styles: `
    .label {
      color: var(--vylo-color-neutral-80);
      font: var(--vylo-text-secondary);
    }
  `,
  host: { class: 'stack' },
})
export class CallbackSummaryComponent {
  protected readonly texts = injectTexts();
  protected readonly isAbroad = showTimeZoneWarning();

  readonly slot = input.required<CallbackSlot>();
  readonly phoneNumber = input<string | null>();
  readonly canChange = input(false);

  readonly changeClick = output();

  protected readonly appointment = computed((): CommonAppointment => ({
    id: null,
    type: 'TELEMEDICINE',
    startDatetime: this.slot().start,
    endDatetime: this.slot().end,
    address: null,
    phone: null,
    payload: null,
  }));
}
