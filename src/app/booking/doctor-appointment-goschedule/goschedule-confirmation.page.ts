import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { type Action, Store } from '@ngrx/store';
import { backAnimated, goAsRoot } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { injectPageDoctor } from '@vylo/doctors/public/page-doctor';
import { personOf } from '@vylo/profile/public/person';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { mapDoctorGoscheduleToCommonAppointment } from '../public/appointment-mappers';
import { selectAppointmentResponse } from '../public/goschedule-appointment.store';
import { AppointmentInShortComponent } from '../widgets/appointment-in-short.component';

const START = '/doctor/appointment-goschedule';

interface Outcome {
  title: string;
  /** Markup. */
  text: string;
  /** The first one matters most. */
  ways: { label: string; action: Action }[];
}

/** What became of a booking. */
@Component({
  selector: 'vylo-doctor-appoinment-goschedule-confirmation',
  imports: [
    AppointmentInShortComponent,
    BlockBackDirective,
    ButtonComponent,
    PageFrameComponent,
    PageResultContentComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame
      [defaultHref]="hasWorked || mayBeBooked ? undefined : '/'"
      [title]="texts().common.actions.bookAppointment"
      vyloBlockBack
    >
      <vylo-page-result-content
        bigTitle
        [icon]="hasWorked ? 'vylo-admin-confirmation' : 'vylo-admin-fail'"
        [title]="outcome().title"
        [text]="outcome().text"
        [pushRequestText]="hasWorked ? texts().common.messages.activatePushForAppointments : undefined"
      >
        @if (start) {
          <vylo-appointment-in-short answer [start]="start" [address]="place()" [patient]="patient()" />
        }
      </vylo-page-result-content>
      @for (way of outcome().ways; track way.label) {
        <vylo-button
          [type]="$first ? 'primary' : 'secondary'"
          [buttonText]="way.label"
          (buttonClick)="take(way.action)"
        />
      }
    </vylo-page-frame>
  `,
})
export class GoscheduleConfirmationPage {
  private readonly store = inject(Store);
  private readonly address = inject(ActivatedRoute).snapshot;
  private readonly query = this.address.queryParamMap;
  private readonly doctor = injectPageDoctor().doctor;
  private readonly booking = this.store.selectSignal(selectAppointmentResponse);

  protected readonly texts = injectTexts();
  protected readonly hasWorked = this.query.get('status') !== 'failure';
  /** Whoever went back to the form would book a second time. */
  protected readonly mayBeBooked = this.query.get('reason') === 'noAnswer';
  protected readonly outcome = computed(() => (this.hasWorked ? this.success() : this.notBooked()));
  protected readonly start = this.query.get('start');
  /** Whoever goes back to this page may have booked another one since, for another child. */
  protected readonly patient = computed(() => {
    const { data } = this.booking();
    return data?.startDateTime === this.start ? personOf(data) : undefined;
  });
  protected readonly place = computed(() => {
    const doctor = this.doctor();
    return doctor && mapDoctorGoscheduleToCommonAppointment(doctor, undefined, '').address;
  });

  protected take(action: Action): void {
    this.store.dispatch(action);
  }

  private success(): Outcome {
    const { actions } = this.texts().common;
    const { confirmation, goschedule } = this.texts().doctor.appointment;
    const id = this.query.get('id');
    return {
      title: confirmation.title.ACCEPTED,
      text: goschedule.confirmation.bookSuccessLead,
      ways: [
        id
          ? { label: actions.viewAppointment, action: goAsRoot({ path: [START, 'detail', id] }) }
          : this.toDossier(),
        this.toDoctor(),
      ],
    };
  }

  private notBooked(): Outcome {
    const { actions, appointments, error } = this.texts().common;
    if (this.mayBeBooked) {
      const { noAnswer } = this.texts().doctor.appointment.goschedule.confirmation;
      return { title: error.noAnswer, text: noAnswer, ways: [this.toDossier(), this.toDoctor()] };
    }
    const { doctorId, treatmentId } = this.address.params;
    const action = backAnimated({ path: [START, 'timeslot', doctorId, treatmentId] });
    return {
      title: appointments.bookingFailedTitle,
      text:
        this.query.get('reason') === 'slotGone'
          ? appointments.slotGone
          : appointments.bookingFailedCheckDetails,
      ways: [{ label: actions.chooseNewTimeslot, action }, this.toDoctor()],
    };
  }

  private toDossier(): Outcome['ways'][number] {
    const { toDossier } = this.texts().common.actions;
    return { label: toDossier, action: goAsRoot({ path: ['/page/dossier'] }) };
  }

  private toDoctor(): Outcome['ways'][number] {
    const { doctorId } = this.address.params;
    return {
      label: this.texts().doctor.connect.backToDoctor,
      action: backAnimated({ path: ['/doctor/list', doctorId] }),
    };
  }
}
