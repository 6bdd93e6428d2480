/*
 * Drives the debug actions through their buttons and field and checks the profile in the store
 * afterwards. The helper open builds the app with a guest's cached data, poses as Android and
 * replaces the native exit with a mock. The component gets the store's own profile signal as its
 * input, so a dispatched change runs the full circle back to the view.
 */
import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NativeAppService } from '@vylo/core/device/native-app.service';
import { PLATFORM } from '@vylo/core/device/platform';
import { selectProfile } from '@vylo/profile/public/profile.selectors';
import { setUpApp } from '../../../../testing/app';
import { fieldByLabel, typeInto } from '../../../../testing/fields';
import { DebugActionsComponent } from './debug-actions.component';

/**
 * The leap day is chosen for the confirmation test: a year earlier that date does not exist, so
 * the result has to land on 28 February.
 */
const INSURANCE = {
  insurerId: '8',
  cardId: '80756000000000000001',
  modelId: '3',
  confirmed: '2028-02-29T09:30:00.000Z',
};

async function open() {
  const exit = vi.fn().mockResolvedValue(undefined);
  const { store } = setUpApp(
    [
      { provide: PLATFORM, useValue: 'android' },
      { provide: NativeAppService, useValue: { exit } },
    ],
    { cachedUserData: { language: 'de', basicInsurance: INSURANCE, trackingGroupId: 7 } },
  );
  const profile = store.selectSignal(selectProfile);
  const fixture = TestBed.createComponent(DebugActionsComponent, {
    bindings: [inputBinding('profile', profile)],
  });
  await fixture.whenStable();
  const page = fixture.nativeElement as HTMLElement;
  // A button that is not found is skipped silently; the expectation after the tap is what fails
  // then.
  const tap = (text: string) =>
    [...page.querySelectorAll('button')].find((button) => button.textContent.includes(text))?.click();
  return { exit, page, profile, tap };
}

it('a guest keeps card and model when the insurer is outdated on purpose', async () => {
  // Has to come before the tap, so that the component's delay lands on the fake clock. Only
  // setTimeout is faked; the rest of the timing functions stay real.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const { exit, profile, tap } = await open();
  tap('Insurer 1569');
  expect(profile()?.basicInsurance).toEqual({ ...INSURANCE, insurerId: '1569' });
  // Stops one millisecond short of the 2000 to pin down both sides of the delay.
  vi.advanceTimersByTime(1999);
  expect(exit).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1);
  expect(exit).toHaveBeenCalled();
});

it('the confirmation of the insurance goes back by a year', async () => {
  const { profile, tap } = await open();
  tap('Reset Confirmation');
  expect(profile()?.basicInsurance).toEqual({ ...INSURANCE, confirmed: '2027-02-28T09:30:00.000Z' });
});

// Rows that expect 7 are the refused ones: 7 is the group in the cached profile, so it has to
// remain.
it.each([
  ['40', 40],
  ['-1', -1],
  ['101', 7],
  ['4.5', 7],
  ['', 7],
])('the tracking group "%s" is taken as %i', async (text, expected) => {
  const { page, profile } = await open();
  const field = fieldByLabel(page, 'Tracking Group ID');
  // An element without focus fires no blur event, and blur is what saves.
  field.focus();
  typeInto(field, text);
  field.blur();
  expect(profile()?.trackingGroupId).toBe(expected);
});
