import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/common';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { injectPageDoctor } from '@vylo/doctors/public/page-doctor';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { RadioGroupComponent } from '@vylo/ui/choices/radio-group.component';
import { LoadingContainerComponent } from '@vylo/ui/loading/loading-container.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { GoscheduleAppointmentActions } from '../public/goschedule-appointment.actions';
import { selectTreatments } from '../public/goschedule-appointment.store';

/** What the appointment is for. */
@Component({
  selector: 'vylo-doctor-appoinment-goschedule-treatment',
  imports: [
    ButtonComponent,
    CardComponent,
    LoadingContainerComponent,
    NoticeComponent,
    PageFrameComponent,
    RadioGroupComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame
      confirmClose
      defaultHref="/doctor/search"
      [title]="texts().common.actions.bookAppointment"
      [heading]="texts().doctor.appointment.goschedule.treatment.selectTreatment"
      (leave)="abort()"
    >
      <vylo-loading-container skeleton="accordion-closed" [requestState]="treatments()" (retry)="retry()">
        @if (options().length > 0) {
          <vylo-card>
            <vylo-radio-group
              labelForTracking="treatment"
              [attr.aria-label]="texts().doctor.appointment.goschedule.treatment.selectTreatment"
              [options]="options()"
              [selectedRadio]="treatmentId()"
              (vyloChange)="chosen.set($event)"
            />
          </vylo-card>
        } @else if (treatments().success) {
          <vylo-notice type="info" [infoText]="texts().doctor.detail.bookingNotSupported" />
        }
      </vylo-loading-container>
      <vylo-button
        [buttonText]="texts().common.actions.continue"
        [disabled]="!treatmentId()"
        (buttonClick)="goOn()"
      />
    </vylo-page-frame>
  `,
})
export class GoscheduleTreatmentPage implements ViewWillEnter {
  private readonly store = inject(Store);
  private readonly doctorId = injectPageDoctor().doctorId;

  protected readonly texts = injectTexts();
  protected readonly treatments = this.store.selectSignal(selectTreatments);
  protected readonly options = computed(
    () =>
      this.treatments().data?.map(({ id, heading, subHeading }) => ({
        value: id,
        label: heading,
        description: subHeading,
      })) ?? [],
  );
  protected readonly chosen = signal<unknown>(undefined);
  /** Only what is still offered. */
  protected readonly treatmentId = computed(
    () => this.options().find(({ value }) => value === this.chosen())?.value,
  );

  ionViewWillEnter(): void {
    const { doctorId } = this;
    this.store.dispatch(GoscheduleAppointmentActions.treatmentsPageEntered({ doctorId }));
  }

  protected retry(): void {
    const { doctorId } = this;
    this.store.dispatch(GoscheduleAppointmentActions.loadTreatmentsRetryClicked({ doctorId }));
  }

  protected goOn(): void {
    const { doctorId } = this;
    const treatmentId = this.treatmentId();
    if (treatmentId) {
      this.store.dispatch(GoscheduleAppointmentActions.treatmentSelected({ doctorId, treatmentId }));
    }
  }

  protected abort(): void {
    this.store.dispatch(GoscheduleAppointmentActions.bookAppointmentAborted());
  }
}
