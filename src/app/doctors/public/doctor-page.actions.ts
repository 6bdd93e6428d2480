import { createAction, createActionGroup, emptyProps, props } from '@ngrx/store';
import { withReason } from '@vylo/core/request/gone';
import type { HealthProvider } from './health-provider';

/** What happens on the pages around a doctor or practice. */
export const DoctorPageActions = {
  doctorSearchPageEntered: createAction('[Doctor] Doctor Search Page Created'),
  doctorDetailPageEntered: createAction('[Doctor] Detail Page Entered', props<{ doctorId: string }>()),
  ...createActionGroup({
    source: 'Doctor',
    events: {
      'Doctor Detail Page Resumed': props<{ doctorId: string }>(),
      'Doctor Card Clicked': props<{ doctorId: string }>(),
      'Load Doctor Retried': props<{ doctorId: string }>(),
      'Gatekeeper Page Entered': props<{ doctorId: string }>(),
      'Retry Loading My Doctors Clicked': emptyProps(),

      'Add Favorite Doctor': props<{ doctor: HealthProvider }>(),
      'Remove Favorite Doctor': props<{ doctor: HealthProvider }>(),

      'Book Appointment Clicked': props<{ doctor: HealthProvider }>(),
      'Book Appointment Failed': emptyProps(),
      'Appointment Widget Page Entered': props<{ doctorId: string }>(),
      'Appointment Info Page Entered': props<{ doctorId: string }>(),
      'Appointment Goschedule Info Page Entered': props<{ doctorId: string }>(),
      'Generic Appointment Info Page Entered': props<{ doctorId: string }>(),
      /** Another feature starts a booking and wants the user back afterwards. */
      'Appointment Page Entered From External Page': props<{ initialRoute: string; buttonLabel: string }>(),

      // The user wants to send an entry of the dossier to a doctor.
      'Send Assessment Document': props<{ assessmentId: string; token?: string }>(),
      'Send Medical Document': props<{ documentId: string }>(),
    },
  }),
  ...createActionGroup({
    source: 'Doctor API',
    events: {
      'Load Doctor Success': props<{ doctor: HealthProvider }>(),
      'Load Doctor Failed': withReason,
      'Renew Doctor Success': props<{ doctor: HealthProvider }>(),
      'Renew Doctor Failed': emptyProps(),
      'Load Gatekeeper Success': props<{ doctor: HealthProvider }>(),
      'Load Gatekeeper Failed': emptyProps(),
      'Add Favorite Doctor Success': props<{ doctor: HealthProvider }>(),
      'Add Favorite Doctor Failed': emptyProps(),
      'Remove Favorite Doctor Success': props<{ doctor: HealthProvider }>(),
      'Remove Favorite Doctor Failed': emptyProps(),
    },
  }),
};
