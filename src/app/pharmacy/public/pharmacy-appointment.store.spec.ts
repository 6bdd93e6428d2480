import { importProvidersFrom } from '@angular/core';
import type { Action } from '@ngrx/store';
import { StoreModule } from '@ngrx/store';
import { setUpApp } from '../../../testing/app';
import { type PharmacyAppointment, canModifyAppointment } from './pharmacy-appointment';
import {
  PharmacyAppointmentActions,
  PharmacyAppointmentTimeslotActions,
} from './pharmacy-appointment.actions';
import {
  pharmacyAppointmentFeature,
  selectAppointmentRequestState,
  selectDetailAppointment,
  selectEnabledTimeslotDates,
  selectIsAppointmentDirty,
  selectModifiedComment,
  selectSelectedDate,
  selectSelectedDateTime,
  selectTimeslotsOfSelectedDate,
} from './pharmacy-appointment.store';

const appointment = (id: string): PharmacyAppointment => ({
  id,
  status: 'OPEN',
  comment: null,
  startDateTime: '2026-07-13T08:00:00Z',
  endDateTime: '2026-07-13T08:15:00Z',
  service: 'VACCINATION_FLU',
  locationId: 'bear',
  address: { name: 'Apotheke zum Bären', street: 'Marktgasse 3', zipCode: '3011', city: 'Bern' },
});
const [early, late] = ['2026-07-15T08:00:00+02:00', '2026-07-15T14:00:00+02:00'];
const slots = (...times: string[]) => times.map((startDateTime) => ({ startDateTime }));

function setUp() {
  const { store } = setUpApp([importProvidersFrom(StoreModule.forFeature(pharmacyAppointmentFeature))]);
  const dispatch = (...actions: Action[]) => actions.forEach((action) => store.dispatch(action));
  return {
    dispatch,
    read: <T>(selector: (state: object) => T): T => store.selectSignal(selector)(),
    open: (id: string, differences: Partial<PharmacyAppointment> = {}) =>
      dispatch(
        PharmacyAppointmentActions.detailPageLoaded({ appointmentId: id }),
        PharmacyAppointmentActions.loadDetailAppointmentSucceeded({
          appointment: { ...appointment(id), ...differences },
        }),
      ),
    openSlots: () =>
      dispatch(
        PharmacyAppointmentTimeslotActions.pharmacyAppointmentTimeslotPageLoaded({
          startDate: '2026-07-14',
          endDate: '2026-08-12',
        }),
        PharmacyAppointmentTimeslotActions.loadPharmacyAppointmentTimeslotsSucceeded({
          availabilities: {
            '2026-07-16': slots(late),
            '2026-07-15': slots(late, early, early),
            '2026-07-14': [],
          },
        }),
      ),
    choose: (dateTime: string) =>
      dispatch(
        PharmacyAppointmentTimeslotActions.dateTimeSelected({ dateTime }),
        PharmacyAppointmentTimeslotActions.timeslotChosen(),
      ),
  };
}

describe('another time for an appointment', () => {
  it.each([
    ['2026-07-16T08:00:00+02:00', '2026-07-16'],
    ['2026-07-14T08:00:00+02:00', '2026-07-15'],
    // In Switzerland this is the day after.
    ['2026-07-15T22:30:00Z', '2026-07-16'],
    ['2026-08-20T08:00:00+02:00', '2026-07-16'],
  ])('is looked for on the day of the appointment, or nearby: %s', (startDateTime, day) => {
    const { open, openSlots, read } = setUp();
    open('one', { startDateTime });
    openSlots();
    expect(read(selectSelectedDate)).toBe(day);
  });

  it('is looked for from the one that somebody else took, until the appointment is looked at again', () => {
    const { choose, dispatch, open, openSlots, read } = setUp();
    open('one', { startDateTime: early });
    choose('2026-07-16T16:45:00+02:00');
    dispatch(
      PharmacyAppointmentActions.modifyAppointmentFailed({ appointmentId: 'one', reason: 'slotGone' }),
    );
    openSlots();
    expect(read(selectSelectedDate)).toBe('2026-07-16');
    open('one', { startDateTime: early });
    openSlots();
    expect(read(selectSelectedDate)).toBe('2026-07-15');
  });

  it('is one of a day that has any, each shown once', () => {
    const { openSlots, read } = setUp();
    openSlots();
    expect(read(selectEnabledTimeslotDates)).toEqual(['2026-07-15', '2026-07-16']);
    expect(read(selectSelectedDate)).toBe('2026-07-15');
    expect(read(selectTimeslotsOfSelectedDate)).toEqual(slots(early, late));
  });

  it('stays with its appointment while that loads again, and never moves to another one', () => {
    const { choose, dispatch, open, openSlots, read } = setUp();
    open('one');
    openSlots();
    choose(early);
    dispatch(PharmacyAppointmentActions.modifyAppointmentComment({ comment: 'Rollstuhl' }));
    open('one');
    expect(read(selectDetailAppointment)?.startDateTime).toBe(early);
    expect(read(selectModifiedComment)).toBe('Rollstuhl');
    open('two');
    expect(read(selectDetailAppointment)).toEqual(appointment('two'));
    expect(read(selectIsAppointmentDirty)).toBe(false);
  });

  it('has to be tapped again at the next visit', () => {
    const { choose, openSlots, read } = setUp();
    openSlots();
    choose(early);
    openSlots();
    expect(read(selectSelectedDateTime)).toBeNull();
  });

  it('is forgotten when it is withdrawn, and kept when saving it fails', () => {
    const { choose, dispatch, open, read } = setUp();
    open('one');
    choose(late);
    dispatch(
      PharmacyAppointmentActions.modifyAppointmentClicked({
        appointmentId: 'one',
        startDateTime: late,
        comment: null,
      }),
    );
    expect(read(selectAppointmentRequestState).loading).toBe(true);
    dispatch(
      PharmacyAppointmentActions.modifyAppointmentFailed({ appointmentId: 'one', reason: 'noAnswer' }),
    );
    expect(read(selectAppointmentRequestState).loading).toBe(false);
    expect(read(selectDetailAppointment)?.startDateTime).toBe(late);
    dispatch(PharmacyAppointmentActions.changesWithdrawn());
    expect(read(selectDetailAppointment)).toEqual(appointment('one'));
  });

  it('can be chosen as long as more than a day is left', () => {
    vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-07-12T08:00:00Z') });
    expect(canModifyAppointment(appointment('one'))).toBe(false);
    // Without a zone it is Swiss time.
    expect(canModifyAppointment({ ...appointment('one'), startDateTime: '2026-07-13T10:00:01' })).toBe(true);
    vi.useRealTimers();
  });
});
