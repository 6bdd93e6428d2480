import { TestBed } from '@angular/core/testing';
import { TRACKING_EVENT, type UiTrackingEvent } from '../tracking/ui-event-tracking';
import { setUpApp } from '../../../testing/app';
import { NotifyService } from './notify.service';

it.each([
  ['error', 'danger', 8000],
  ['success', 'success', 4000],
] as const)('an %s message shows at the top and is tracked', async (kind, color, duration) => {
  setUpApp();
  const tracked: UiTrackingEvent[] = [];
  const track = (event: Event) => tracked.push((event as CustomEvent<UiTrackingEvent>).detail);
  document.addEventListener(TRACKING_EVENT, track);

  const notify = TestBed.inject(NotifyService);
  const say = () => (kind === 'error' ? notify.notifyError('Oh') : notify.notifySuccess('Oh'));
  await Promise.all([say(), say()]);
  expect(document.querySelectorAll('ion-toast')).toHaveLength(1);
  const toast = [...document.querySelectorAll('ion-toast')].at(-1);
  expect(toast).toMatchObject({ message: 'Oh', color, position: 'top', duration });
  expect(tracked.map(({ schema }) => schema.label)).toEqual([kind]);

  const dismiss = toast && vi.spyOn(toast, 'dismiss');
  toast?.click();
  expect(dismiss).not.toHaveBeenCalled();
  const now = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 1000);
  toast?.click();
  expect(dismiss).toHaveBeenCalledOnce();
  now.mockRestore();

  // What happens again is said again.
  toast?.dispatchEvent(new Event('ionToastDidDismiss'));
  toast?.remove();
  await new Promise((resolve) => setTimeout(resolve));
  await say();
  expect(document.querySelectorAll('ion-toast')).toHaveLength(1);

  document.querySelector('ion-toast')?.remove();
  document.removeEventListener(TRACKING_EVENT, track);
});

it('a long message stays until slow readers have read it', async () => {
  setUpApp();
  const message = 'Wir haben Ihnen einen Link per E-Mail geschickt. Bitte öffnen Sie ihn.';
  await TestBed.inject(NotifyService).notifySuccess(message);
  const toast = document.querySelector('ion-toast');
  expect(toast?.duration).toBe(2000 + 100 * message.length);
  toast?.remove();
});

it('a message that could be read ends with the next one, and an error shows anew when it happens again', async () => {
  setUpApp();
  const notify = TestBed.inject(NotifyService);
  const now = vi.spyOn(Date, 'now').mockReturnValue(0);
  const last = () => [...document.querySelectorAll('ion-toast')].at(-1);
  const calls = () => ended.map(({ mock }) => mock.calls.length);
  await notify.notifyError('Not saved');
  const ended = [...document.querySelectorAll('ion-toast')].map((toast) => vi.spyOn(toast, 'dismiss'));
  now.mockReturnValue(1000);
  await notify.notifySuccess('Saved');
  expect(calls()).toEqual([0]);
  ended.push(vi.spyOn(last() as HTMLIonToastElement, 'dismiss'));
  now.mockReturnValue(5000);
  await notify.notifyError('Not sent');
  expect(calls()).toEqual([1, 1]);

  const first = last();
  now.mockReturnValue(6000);
  await notify.notifyError('Not sent');
  expect(last()).toBe(first);
  now.mockReturnValue(8000);
  await notify.notifyError('Not sent');
  expect(last()).not.toBe(first);
  document.querySelectorAll('ion-toast').forEach((toast) => toast.remove());
});

it('with all messages ends the one that is only being made; what is said after that shows', async () => {
  setUpApp();
  const notify = TestBed.inject(NotifyService);
  const order = notify.notifySuccess('Algifor – Bestellung übermittelt');
  notify.endAll();
  await Promise.all([order, notify.notifyError('Rufen Sie sofort 144 an!')]);
  const toasts = [...document.querySelectorAll('ion-toast')];
  expect(toasts.map(({ message }) => message)).toEqual(['Rufen Sie sofort 144 an!']);
  toasts[0]?.remove();
});
