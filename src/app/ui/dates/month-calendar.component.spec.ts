import { inputBinding, outputBinding, signal, twoWayBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { setUpApp } from '../../../testing/app';
import { isDisabled } from '../../../testing/buttons';
import { MonthCalendarComponent } from './month-calendar.component';

describe('month calendar', () => {
  const month = signal('');
  const chosen = vi.fn();
  let page: HTMLElement;
  let settle: () => Promise<unknown>;

  beforeEach(async () => {
    setUpApp();
    month.set('2025-03');
    const fixture = TestBed.createComponent(MonthCalendarComponent, {
      bindings: [
        twoWayBinding('month', month),
        inputBinding('firstMonth', () => '2025-03'),
        inputBinding('lastMonth', () => '2025-04'),
        inputBinding('enabledDates', () => ['2025-03-30', '2025-04-01']),
        outputBinding('selectDate', chosen),
      ],
    });
    page = fixture.nativeElement as HTMLElement;
    settle = () => fixture.whenStable();
    await settle();
  });

  const days = () => [...page.querySelectorAll<HTMLButtonElement>('.days button')];
  const turn = async (name: string) => {
    const button = page.querySelector<HTMLButtonElement>(`button[aria-label="${name}"]`);
    button?.click();
    await settle();
    return isDisabled(button);
  };

  it('lets free days be chosen, and no others', () => {
    expect(days()).toHaveLength(31);
    expect(days()[0]?.style.gridColumnStart).toBe('6');
    for (const day of days()) day.click();
    expect(chosen.mock.calls).toEqual([['2025-03-30']]);
    expect(days()[29]?.getAttribute('aria-label')).toBe('Sonntag, 30. März 2025');
  });

  it('turns to the last month and no further', async () => {
    expect(await turn('Nächster Monat')).toBe(true);
    expect(await turn('Nächster Monat')).toBe(true);
    expect(month()).toBe('2025-04');
    expect(days()).toHaveLength(30);
    expect(days().findIndex(({ disabled }) => !disabled)).toBe(0);
    expect(await turn('Vorheriger Monat')).toBe(true);
    expect(month()).toBe('2025-03');
  });
});
