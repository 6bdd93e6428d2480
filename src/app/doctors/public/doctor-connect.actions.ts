import { createActionGroup, emptyProps, props } from '@ngrx/store';
import type { Failure } from '@vylo/core/request/failure';
import type { DoctorConnection, HealthProvider } from './health-provider';

/** Connections with doctors and practices, through which documents are shared. */
export const DoctorConnectActions = {
  ...createActionGroup({
    source: 'Doctor',
    events: {
      'Doctor Connection Page Entered': props<{ doctorId: string }>(),
      'Retry Loading Connected Clicked': emptyProps(),
      'Connect With Doctor Clicked': props<{ doctor: HealthProvider }>(),
      'Disconnect From Doctor Clicked': props<{ doctor: HealthProvider }>(),
      'Disconnect From Doctor Confirm Clicked': props<{ doctor: HealthProvider }>(),
    },
  }),
  ...createActionGroup({
    source: 'Doctor API',
    events: {
      /** The request has been taken; whether the doctor agrees comes later. */
      'Connect With Doctor Success': props<{ doctor: HealthProvider; connection: DoctorConnection }>(),
      'Connect With Doctor Failed': props<{ doctorId: string }>(),
      'Connect With Doctor Timed Out': props<{ doctorId: string }>(),
      'Connect With Doctor Finished': props<{ doctor: HealthProvider; connection: DoctorConnection }>(),
      'Disconnect From Doctor Succeeded': props<{ doctorId: string; connectId: string }>(),
      'Disconnect From Doctor Failed': props<{ doctorId: string; reason: Failure }>(),
    },
  }),
};
