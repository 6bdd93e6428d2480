import { inputBinding, outputBinding, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import {
  type RequestState,
  initialRequestState,
  requestFailed,
  requestLoading,
  requestSucceeded,
} from '@vylo/core/request/request-state';
import { TEXTS, setUpApp } from '../../../testing/app';
import { SlotCalendarComponent } from './slot-calendar.component';

const { monthCalendar } = TEXTS.common.components;
const { selectADate } = TEXTS.doctor.appointment.goschedule.timeslot;
const initial: RequestState<readonly string[] | undefined> = initialRequestState();

describe('calendar of free slots', () => {
  const slots = signal(initial);
  const movedFrom = signal<string | undefined>(undefined);
  let asked: string[];
  let page: HTMLElement;
  let calendar: SlotCalendarComponent;
  let settle: () => Promise<unknown>;

  beforeEach(async () => {
    vi.useFakeTimers({ toFake: ['Date'], now: new Date('2025-03-10T10:00:00Z') });
    setUpApp();
    asked = [];
    slots.set(requestLoading(initial));
    movedFrom.set(undefined);
    const fixture = TestBed.createComponent(SlotCalendarComponent, {
      bindings: [
        inputBinding('slots', slots),
        inputBinding('movedFrom', movedFrom),
        outputBinding('monthNeeded', (month: string) => asked.push(month)),
      ],
    });
    page = fixture.nativeElement as HTMLElement;
    calendar = fixture.componentInstance;
    settle = () => fixture.whenStable();
    await settle();
  });

  const answer = async (...free: string[]) => {
    slots.set(requestSucceeded(initial, free));
    await settle();
  };
  const click = async (name: string) => {
    const buttons = [...page.querySelectorAll('button')];
    buttons.find((button) => (button.ariaLabel ?? button.textContent.trim()) === name)?.click();
    await settle();
  };
  const times = () => [...page.querySelectorAll('vylo-option')].map((option) => option.textContent.trim());

  it('opens where the first slot is, by the day of the practice', async () => {
    await answer('2025-05-01T00:30:00+02:00', '2025-05-01T14:00:00+02:00', '2025-05-02T08:00:00+02:00');
    expect(page.textContent).toContain('Mai 2025');
    expect(page.textContent).toContain('Donnerstag, 01.05.2025');
    expect(times()).toEqual(['00:30', '14:00']);
    expect(asked).toEqual([]);
  });

  it.each([
    ['its own day', ['2025-05-06', '2025-05-07', '2025-05-08'], '07.05.2025'],
    ['the next one when its own is full', ['2025-05-06', '2025-05-09'], '09.05.2025'],
  ])('opens for an appointment that is moved on %s', async (_, days, expected) => {
    // As the clock in Switzerland shows it, that is the next day.
    movedFrom.set('2025-05-06T22:30:00Z');
    await settle();
    expect(calendar.month()).toBe('2025-05');
    await answer(...days.map((day) => `${day}T09:00:00+02:00`));
    expect(page.textContent).toContain(expected);
  });

  it('looks for an appointment that is moved in the months that follow before it opens on a day before', async () => {
    const before = ['2025-07-01T09:00:00+02:00', '2025-07-02T09:00:00+02:00'];
    movedFrom.set('2025-07-03T09:00:00Z');
    await answer(...before);
    expect(asked).toEqual(['2025-08']);
    await answer();
    expect(asked).toEqual(['2025-08', '2025-09']);
    await answer();
    expect(asked).toEqual(['2025-08', '2025-09', '2025-07']);
    await answer(...before);
    expect(page.textContent).toContain('Mittwoch, 02.07.2025');
    expect(asked).toHaveLength(3);
  });

  it('opens for an appointment that is moved in the next month when nothing follows in its own', async () => {
    movedFrom.set('2025-05-29T09:00:00Z');
    await answer('2025-05-28T09:00:00+02:00');
    await answer('2025-06-02T09:00:00+02:00');
    expect(page.textContent).toContain('Montag, 02.06.2025');
    // Whoever looks at earlier months stays there.
    await click(monthCalendar.previousMonth);
    await answer('2025-05-28T09:00:00+02:00');
    expect(page.textContent).toContain('Mittwoch, 28.05.2025');
    expect(asked).toEqual(['2025-06', '2025-05']);
  });

  it('asks for each other month, and forgets the slot of the one before', async () => {
    await answer('2025-03-31T09:00:00+02:00');
    await click('09:00');
    expect(calendar.slot()).toBe('2025-03-31T09:00:00+02:00');
    await click(monthCalendar.nextMonth);
    expect(calendar.slot()).toBeUndefined();
    // The practice is closed in April and May.
    await answer('2025-06-03T09:00:00+02:00');
    expect(page.textContent).toContain('April 2025');
    expect(page.textContent).toContain(selectADate);
    await click(monthCalendar.nextMonth);
    await click(monthCalendar.nextMonth);
    expect(times()).toEqual(['09:00']);
    expect(asked).toEqual(['2025-04', '2025-05']);
  });

  it('keeps the day of who comes back, but no slot that is gone', async () => {
    const day = (...hours: number[]) => hours.map((hour) => `2025-03-12T${hour}:00:00+01:00`);
    await answer('2025-03-11T10:00:00+01:00', ...day(10, 11));
    await click('Mittwoch, 12. März 2025');
    await click('11:00');
    slots.set(requestLoading(initial));
    await settle();
    expect(calendar.slot()).toBeUndefined();
    await answer('2025-03-11T10:00:00+01:00', ...day(10));
    expect(times()).toEqual(['10:00']);
    expect(page.textContent).toContain('12.03.2025');
    expect(calendar.slot()).toBeUndefined();
  });

  it('offers another try, and other months, after a failure', async () => {
    slots.set(requestFailed(initial));
    await settle();
    expect(page.textContent).not.toContain(selectADate);
    await click(TEXTS.common.actions.retry);
    await click(monthCalendar.nextMonth);
    expect(asked).toEqual(['2025-03', '2025-04']);
  });
});
