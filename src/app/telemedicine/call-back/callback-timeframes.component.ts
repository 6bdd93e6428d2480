import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { Store } from '@ngrx/store';
import { DateFnsService } from '@vylo/core/dates/date-fns.service';
import { DateFormat } from '@vylo/core/dates/date-format';
import { isToday, isTomorrow, showTimeZoneWarning } from '@vylo/core/dates/relative-date-utils';
import type { RequestState } from '@vylo/core/request/request-state';
import { capitalize } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectBasicInsurance } from '@vylo/profile/public/profile.selectors';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { PhoneActionLinkComponent } from '@vylo/ui/cards/phone-action-link.component';
import { OptionSelectorComponent } from '@vylo/ui/choices/option-selector.component';
import { OptionComponent } from '@vylo/ui/choices/option.component';
import { LoadingPaneComponent } from '@vylo/ui/loading/loading-pane.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { type CallbackSlot, type TelemedicineDaySlots, isSameSlot } from '../public/callback-slot';
import { telemedicineNumber } from '../public/telemedicine-number';

const DAY = `${DateFormat.DAY_OF_THE_WEEK_SHORT_3CHR}, ${DateFormat.DISPLAY}`;

/** When the telemedicine centre can call. */
@Component({
  selector: 'vylo-callback-timeframes',
  imports: [
    CardComponent,
    LoadingPaneComponent,
    NoticeComponent,
    OptionComponent,
    OptionSelectorComponent,
    PhoneActionLinkComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <!-- At night the first window is hours away, and a call needs no internet. -->
    <p [innerHTML]="texts().telemedicine.cannotWait"></p>
    <vylo-phone-action-link [telephone]="number()" />
    <vylo-loading-pane skeleton="card" [requestState]="offered()" (retry)="retry.emit()">
      <div class="stack">
        <h2>{{ texts().telemedicine.chooseCallbackTimeslot }}</h2>
        @if (isAbroad) {
          <vylo-notice
            type="info"
            [infoText]="texts().common.appointments.suggestedAppointmentsInSwissTime"
          />
        }
        @for (day of days(); track day.date) {
          <h3>{{ day.name }}</h3>
          <vylo-card>
            <vylo-option-selector role="group" [attr.aria-label]="day.name">
              @for (slot of day.slots; track slot.start) {
                <vylo-option
                  [label]="toLabel(slot)"
                  [selected]="isSameSlot(slot, selectedTimeFrame())"
                  (vyloClick)="selectedAppointmentSlot.emit(slot)"
                />
              }
            </vylo-option-selector>
          </vylo-card>
        } @empty {
          <p role="status">{{ texts().telemedicine.noTimeslots }}</p>
        }
      </div>
    </vylo-loading-pane>
  `,
  host: { class: 'stack' },
})
export class CallbackTimeframesComponent {
  private readonly dates = inject(DateFnsService);
  private readonly insurance = inject(Store).selectSignal(selectBasicInsurance);

  protected readonly texts = injectTexts();
  protected readonly isAbroad = showTimeZoneWarning();
  protected readonly isSameSlot = isSameSlot;
  protected readonly number = computed(() => telemedicineNumber(this.insurance()));

  readonly offered = input.required<RequestState<TelemedicineDaySlots[] | undefined>>();
  readonly selectedTimeFrame = input<CallbackSlot>();

  readonly selectedAppointmentSlot = output<CallbackSlot>();
  readonly retry = output();

  protected readonly days = computed(() =>
    (this.offered().data ?? [])
      .filter(({ slots }) => slots.length > 0)
      .map((day) => ({ ...day, name: this.toName(day.date) })),
  );

  protected toLabel({ start, end }: CallbackSlot): string {
    return [start, end].map((time) => this.dates.format(time, DateFormat.TIME)).join(' - ');
  }

  /** Abroad another day may be today. */
  private toName(day: string): string {
    const { today, tomorrow } = this.texts().common.messages;
    if (!this.isAbroad && isToday(day)) return today;
    if (!this.isAbroad && isTomorrow(day)) return tomorrow;
    return capitalize(this.dates.formatLocalDate(day, DAY));
  }
}
