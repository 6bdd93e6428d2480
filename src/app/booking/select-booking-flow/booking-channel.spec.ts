import type { Action } from '@ngrx/store';
import { go } from '@vylo/core/store/core.actions';
import type { HealthProvider } from '@vylo/doctors/public/health-provider';
import { doctor } from '../../../testing/health-providers';
import { SelectBookingFlowActions } from '../public/select-booking-flow.actions';
import { onHandleDoctorAppointment } from './booking-channel';

const MEDICOSEARCH = { medicosearch: { practicePermanentId: 'p' } };
const GOSCHEDULE = { goScheduleDoctor: { id: 'g' } };
const info = go({ path: ['/doctor/appointment-goschedule/info', 'a'] });
const byFlow = (flowType: 'ONEDOC_DOCTOR' | 'GOSCHEDULE_DOCTOR') =>
  SelectBookingFlowActions.genericBookingClicked({ flowType });

it.each<[string, HealthProvider['extensions'], boolean | undefined, Action | undefined]>([
  [
    'everything',
    { appointmentBooking: { ...MEDICOSEARCH, ...GOSCHEDULE }, genericBookingTypes: ['ONEDOC_DOCTOR'] },
    true,
    SelectBookingFlowActions.medicoSearchBookingClicked(),
  ],
  ['goSchedule by flow', { appointmentBooking: GOSCHEDULE }, true, byFlow('GOSCHEDULE_DOCTOR')],
  ['goSchedule', { appointmentBooking: GOSCHEDULE }, undefined, info],
  ['flows', { genericBookingTypes: ['GOSCHEDULE_DOCTOR'] }, true, byFlow('ONEDOC_DOCTOR')],
  ['nothing', { appointmentBooking: { hpdEnabled: true } }, true, undefined],
])('knows how to book a doctor who offers %s', (_, extensions, isByFlow, action) => {
  expect(onHandleDoctorAppointment({ ...doctor('a'), extensions }, isByFlow)).toEqual(action);
});
