import { ChangeDetectionStrategy, Component, computed, inject, viewChild } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import type { ViewWillEnter } from '@ionic/angular/common';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { SlotCalendarComponent } from '../calendar/slot-calendar.component';
import { GoscheduleAppointmentActions } from '../public/goschedule-appointment.actions';
import { selectTimeslots } from '../public/goschedule-appointment.store';

/** When the doctor has time. */
@Component({
  selector: 'vylo-doctor-appoinment-goschedule-timeslot',
  imports: [ButtonComponent, PageFrameComponent, SlotCalendarComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame
      confirmClose
      defaultHref="/doctor/search"
      [title]="texts().common.actions.bookAppointment"
      [heading]="texts().doctor.appointment.goschedule.timeslot.selectTimeslot"
      (leave)="abort()"
    >
      <vylo-slot-calendar #calendar [slots]="slots()" (monthNeeded)="load($event)" />
      <vylo-button
        [buttonText]="texts().common.actions.continue"
        [disabled]="!calendar.slot()"
        (buttonClick)="goOn(calendar.slot())"
      />
    </vylo-page-frame>
  `,
})
export class GoscheduleTimeslotPage implements ViewWillEnter {
  private readonly store = inject(Store);
  private readonly address = inject(ActivatedRoute).snapshot.paramMap;
  private readonly wanted = {
    doctorId: this.address.get('doctorId') ?? '',
    treatmentId: this.address.get('treatmentId') ?? '',
  };
  private readonly timeslots = this.store.selectSignal(selectTimeslots);
  private readonly calendar = viewChild.required(SlotCalendarComponent);

  protected readonly texts = injectTexts();
  protected readonly slots = computed(() => {
    const request = this.timeslots();
    return { ...request, data: request.data?.map(({ slotDateTime }) => slotDateTime) };
  });

  /** Who comes back may have lost the slot to somebody else. */
  ionViewWillEnter(): void {
    this.load(this.calendar().month());
  }

  protected load(month: string): void {
    this.store.dispatch(GoscheduleAppointmentActions.timeslotPageViewDateChanged({ ...this.wanted, month }));
  }

  protected goOn(slotDateTime: string | undefined): void {
    if (!slotDateTime) return;
    this.store.dispatch(
      GoscheduleAppointmentActions.timeslotSelected({ ...this.wanted, timeslot: { slotDateTime } }),
    );
  }

  protected abort(): void {
    this.store.dispatch(GoscheduleAppointmentActions.bookAppointmentAborted());
  }
}
