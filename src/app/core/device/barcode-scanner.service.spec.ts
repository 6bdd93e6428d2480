import { TestBed } from '@angular/core/testing';
import { BarcodeScanner } from '@capacitor-mlkit/barcode-scanning';
import { logger } from '@vylo/core/logger/logger';
import { Subject, firstValueFrom } from 'rxjs';
import { BarcodeScannerService } from './barcode-scanner.service';
import { NativeAppService } from './native-app.service';
import { PLATFORM } from './platform';

vi.mock('@capacitor-mlkit/barcode-scanning', () => ({
  BarcodeScanner: {
    checkPermissions: vi.fn(),
    isSupported: vi.fn(),
    requestPermissions: vi.fn(),
    addListener: vi.fn().mockResolvedValue({ remove: vi.fn() }),
    removeAllListeners: vi.fn().mockResolvedValue(undefined),
    startScan: vi.fn(),
    stopScan: vi.fn().mockResolvedValue(undefined),
  },
}));

const isPageHidden = () => document.body.classList.contains('qr-scanner');
/** Who hears Android's back button, the newest last. Other tests in this browser may have left some. */
const backListeners = () => {
  const register = vi.fn<(priority: number, press: (next: () => void) => void) => void>();
  document.dispatchEvent(new CustomEvent('ionBackButton', { detail: { register } }));
  return register.mock.calls;
};

const paused$ = new Subject<void>();
const onPhone = () =>
  TestBed.configureTestingModule({
    providers: [
      { provide: PLATFORM, useValue: 'ios' },
      { provide: NativeAppService, useValue: { paused$ } },
    ],
  });

describe('barcode scanner', () => {
  const observer = { next: vi.fn(), error: vi.fn(), complete: vi.fn() };

  beforeEach(async () => {
    vi.mocked(BarcodeScanner.startScan).mockResolvedValue();
    onPhone();
    TestBed.inject(BarcodeScannerService).startScan().subscribe(observer);
    expect(isPageHidden()).toBe(true);
    await vi.waitFor(() => expect(BarcodeScanner.startScan).toHaveBeenCalled());
  });

  it('gives the first result and brings the page back', async () => {
    const scanned = vi.mocked(BarcodeScanner.addListener).mock.calls[0]?.[1] as (event: unknown) => void;
    scanned({ barcodes: [{ rawValue: '7680504110121' }] });

    expect(observer.next).toHaveBeenCalledWith({ barcode: { rawValue: '7680504110121' } });
    expect(isPageHidden()).toBe(false);
    await vi.waitFor(() => expect(BarcodeScanner.stopScan).toHaveBeenCalled());
    expect(BarcodeScanner.removeAllListeners).toHaveBeenCalled();
  });

  it('ends when the app is put away: the lock screen would lie behind the camera', async () => {
    paused$.next();
    expect(isPageHidden()).toBe(false);
    expect(observer.next).not.toHaveBeenCalled();
    await vi.waitFor(() => expect(BarcodeScanner.stopScan).toHaveBeenCalled());
  });

  it('ends silently with the back button, before any screen sees the press', async () => {
    const listeners = backListeners();
    const [priority, press] = listeners.at(-1) ?? [];
    expect(priority).toBe(10_000);
    press?.(() => undefined);
    expect(isPageHidden()).toBe(false);
    expect(observer.next).not.toHaveBeenCalled();
    expect(observer.complete).toHaveBeenCalled();
    expect(backListeners()).toHaveLength(listeners.length - 1);
    await vi.waitFor(() => expect(BarcodeScanner.stopScan).toHaveBeenCalled());
  });
});

describe('barcode scanner without a camera', () => {
  it('finds nothing and does not even ask for it in a browser', async () => {
    const scanner = TestBed.inject(BarcodeScannerService);
    expect(await scanner.checkOrRequestPermission()).toBe(true);
    expect(await firstValueFrom(scanner.startScan())).toEqual({});
    expect(isPageHidden()).toBe(false);
  });

  it('asks for none where the phone has none', async () => {
    vi.mocked(BarcodeScanner.isSupported).mockResolvedValue({ supported: false });
    onPhone();
    expect(await TestBed.inject(BarcodeScannerService).checkOrRequestPermission()).toBe(true);
    expect(BarcodeScanner.requestPermissions).not.toHaveBeenCalled();
  });

  it('fails and brings the page back', async () => {
    vi.spyOn(logger, 'error').mockReturnValue();
    vi.mocked(BarcodeScanner.startScan).mockRejectedValue(new Error('no camera'));
    onPhone();
    const failed = vi.fn();
    TestBed.inject(BarcodeScannerService).startScan().subscribe({ error: failed });
    await vi.waitFor(() => expect(failed).toHaveBeenCalled());
    expect(isPageHidden()).toBe(false);
  });
});
