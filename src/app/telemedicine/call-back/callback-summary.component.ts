import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { showTimeZoneWarning } from '@vylo/core/dates/relative-date-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import type { CommonAppointment } from '@vylo/booking/public/common-appointment';
import { AppointmentCardLargeComponent } from '@vylo/booking/widgets/appointment-card-large.component';
import { personOf } from '@vylo/profile/public/person';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { FormatPhonePipe } from '@vylo/ui/cards/format-phone.pipe';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import type { AssistanceCase } from '../public/assistance-case';
import type { CallbackSlot } from '../public/callback-slot';

/**
 * When the centre calls, and on which number; of a booked call also for whom and why. What stands inside the element
 * shows in place of a missing number.
 */
@Component({
  selector: 'vylo-callback-summary',
  imports: [AppointmentCardLargeComponent, CardComponent, FormatPhonePipe, NoticeComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <div class="visually-hidden">
      <h2>{{ texts().telemedicine.yourCall }}</h2>
    </div>
    <vylo-appointment-card-large
      titleIcon="vylo-feature-telemedicine-s"
      showContactData
      [appointment]="appointment()"
      [title]="title()"
      [patient]="patient()"
      [movedFrom]="movedFrom()"
      [showButton]="canChange()"
      [buttonText]="texts().common.appointments.changeTime"
      (buttonClick)="changeClick.emit()"
    />
    @if (isAbroad) {
      <vylo-notice type="info" [infoText]="texts().common.appointments.appointmentsInSwissTime" />
    }
    @if (call()?.commentary; as reason) {
      <h2>{{ texts().telemedicine.book.additionalComment.label }}</h2>
      <vylo-card>
        <p class="reason">{{ reason }}</p>
      </vylo-card>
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
    .visually-hidden + * {
      margin-top: 0;
    }

    .reason {
      overflow-wrap: break-word;
      white-space: pre-line;
    }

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
  /** Only a call that is booked. Its person and reason tell it from others. */
  readonly call = input<AssistanceCase>();
  /** When the call is about somebody else. */
  readonly thirdPerson = input<AssistanceCase['assistanceCaseThirdPerson']>();
  readonly phoneNumber = input<string | null>();
  readonly canChange = input(false);

  readonly changeClick = output();

  protected readonly title = computed(() =>
    this.call()?.assistanceCaseType === 'VACCINATION_CONSULTATION'
      ? this.texts().vaccination.consultation.title
      : this.texts().wallet.appointments.telemedicine,
  );
  protected readonly patient = computed(() =>
    personOf(this.thirdPerson() ?? this.call()?.assistanceCaseThirdPerson),
  );
  protected readonly movedFrom = computed(() => {
    const booked = this.call()?.estimatedTimeFrameStart;
    return booked === this.slot().start ? undefined : booked;
  });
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
