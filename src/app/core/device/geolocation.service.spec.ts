import { TestBed } from '@angular/core/testing';
import { Geolocation, type PermissionStatus } from '@capacitor/geolocation';
import { GeolocationService } from './geolocation.service';
import { PLATFORM } from './platform';

vi.mock('@capacitor/geolocation', () => ({
  Geolocation: {
    checkPermissions: vi.fn(),
    requestPermissions: vi.fn(),
    getCurrentPosition: vi.fn(),
  },
}));

const status = (location: string, coarseLocation = location) =>
  Promise.resolve({ location, coarseLocation } as PermissionStatus);
const off = () => Promise.reject(new Error('Location services are not enabled'));

it.each([
  ['android', () => status('granted'), true, true],
  ['android', () => status('denied', 'granted'), true, true],
  ['android', () => status('prompt'), true, false],
  ['ios', () => status('denied'), false, false],
  ['web', () => status('prompt'), true, true],
  ['web', () => status('denied'), false, false],
  // An old browser does not tell.
  ['web', off, true, true],
])(
  'position on %s, %s: may be read %s, after a request %s',
  async (platform, answer, isAllowed, isGranted) => {
    TestBed.configureTestingModule({ providers: [{ provide: PLATFORM, useValue: platform }] });
    vi.mocked(Geolocation.checkPermissions).mockImplementation(answer);
    vi.mocked(Geolocation.requestPermissions).mockImplementation(answer);
    const geolocation = TestBed.inject(GeolocationService);
    expect(await geolocation.isAllowed()).toBe(isAllowed);
    expect(await geolocation.requestPermission()).toBe(isGranted);
  },
);

it('is not there while the phone has it switched off', async () => {
  TestBed.configureTestingModule({ providers: [{ provide: PLATFORM, useValue: 'ios' }] });
  vi.mocked(Geolocation.checkPermissions).mockImplementation(off);
  expect(await TestBed.inject(GeolocationService).isAllowed()).toBe(false);
});

it('is not waited for without end', async () => {
  vi.useFakeTimers();
  vi.mocked(Geolocation.getCurrentPosition).mockReturnValue(new Promise(() => undefined));
  const position = expect(TestBed.inject(GeolocationService).currentPosition()).rejects.toThrow();
  await vi.advanceTimersByTimeAsync(60_000);
  await position;
  vi.useRealTimers();
});
