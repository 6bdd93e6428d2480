import { inputBinding, outputBinding, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { addDays } from 'date-fns/addDays';
import { subDays } from 'date-fns/subDays';
import { setUpApp } from '../../../testing/app';
import { DateSelectorComponent } from './date-selector.component';

describe('date selector', () => {
  beforeEach(() => vi.useFakeTimers({ toFake: ['Date'], now: new Date(2025, 4, 1, 0, 30) }));
  afterEach(() => vi.useRealTimers());

  const show = async (direction: typeof addDays) => {
    setUpApp();
    const selected = signal<string | undefined>(undefined);
    const fixture = TestBed.createComponent(DateSelectorComponent, {
      bindings: [
        inputBinding('maxDays', () => 3),
        inputBinding('callbackFunction', () => direction),
        inputBinding('enabledDates', () => ['2025-05-01', '2025-04-30', '2025-05-02']),
        inputBinding('selectedDate', selected),
        outputBinding<string>('selectDate', (day) => selected.set(day)),
      ],
    });
    await fixture.whenStable();
    const page = fixture.nativeElement as HTMLElement;
    return { fixture, selected, page, buttons: [...page.querySelectorAll('button')] };
  };
  const days = (buttons: HTMLButtonElement[]) =>
    buttons.map((button) => `${button.textContent.trim()}${button.disabled ? ' off' : ''}`);

  it('begins with today and offers only the days that are free', async () => {
    const { fixture, selected, page, buttons } = await show(addDays);
    expect(page.querySelector('h4')?.textContent).toBe('Mai 2025');
    expect(days(buttons)).toEqual(['Do01', 'Fr02', 'Sa03 off']);
    expect(buttons.map((button) => button.getAttribute('aria-current'))).toEqual(['date', null, null]);

    buttons[2]?.click();
    expect(selected()).toBeUndefined();
    buttons[1]?.click();
    await fixture.whenStable();
    expect(selected()).toBe('2025-05-02');
    expect(buttons[1]?.getAttribute('aria-pressed')).toBe('true');
  });

  it('can lead into the past', async () => {
    const { buttons } = await show(subDays);
    expect(days(buttons)).toEqual(['Do01', 'Mi30', 'Di29 off']);
  });
});
