import { TestBed } from '@angular/core/testing';
import { NativeBiometricsService } from '@vylo/core/device/native-biometrics.service';
import { PLATFORM } from '@vylo/core/device/platform';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { TEXTS, setUpApp } from '../../../testing/app';
import { BiometricService } from './biometric.service';

const { notRecognised } = TEXTS.auth.loginFaster;

it.each([
  ['a finger that does not match', '10', [notRecognised]],
  ['too many tries', '4', [notRecognised]],
  ['a user who cancels', '16', []],
  ['a right that was taken back', undefined, []],
])(
  'after %s, a word only if the phone has looked, and a look at what is still possible',
  async (_, code, says) => {
    const phone = {
      availability: vi.fn(() => Promise.resolve({ isAvailable: false, biometryType: 2 })),
      verifyIdentity: () => Promise.reject(Object.assign(new Error('refused'), { code })),
      notifyError: vi.fn(),
      endReadErrors: vi.fn(),
    };
    setUpApp([
      { provide: PLATFORM, useValue: 'ios' },
      { provide: NativeBiometricsService, useValue: phone },
      { provide: NotifyService, useValue: phone },
    ]);
    const biometrics = TestBed.inject(BiometricService);
    biometrics.isAvailable().subscribe();
    const failed = vi.fn();
    biometrics.verifyIdentity().subscribe({ error: failed });
    await vi.waitFor(() => expect(failed).toHaveBeenCalled());
    expect(phone.notifyError.mock.calls.flat()).toEqual(says);
    expect(phone.endReadErrors).toHaveBeenCalled();
    expect(phone.availability).toHaveBeenCalledTimes(2);
  },
);

it('a refusal is no longer said to whom the phone has recognised', async () => {
  const verifyIdentity = vi.fn().mockRejectedValueOnce({ code: '10' }).mockResolvedValueOnce(undefined);
  setUpApp([
    { provide: PLATFORM, useValue: 'ios' },
    { provide: NativeBiometricsService, useValue: { verifyIdentity, availability: () => Promise.reject() } },
  ]);
  const tried = () =>
    new Promise((done) =>
      TestBed.inject(BiometricService)
        .verifyIdentity()
        .subscribe({ complete: () => done(true), error: done }),
    );
  await tried();
  await vi.waitFor(() => expect(document.querySelector('ion-toast')?.message).toBe(notRecognised));
  const toast = document.querySelector('ion-toast') as HTMLIonToastElement;
  const dismiss = vi.spyOn(toast, 'dismiss');
  await tried();
  expect(dismiss).toHaveBeenCalledOnce();
  toast.remove();
});
