import { Injectable, inject } from '@angular/core';
import { Platform } from '@ionic/angular/platform';
import { logger } from '@vylo/core/logger/logger';
import { type Observable, Subject, type Subscription, defer, merge, of } from 'rxjs';
import { finalize, map, switchMap, take, takeUntil, tap } from 'rxjs/operators';
import { NativeAppService } from './native-app.service';
import { PLATFORM } from './platform';
import { pluginEvents } from './plugin-events';

export interface BarcodeScanResult {
  barcode?: { rawValue?: string };
}

const plugin = () => import('@capacitor-mlkit/barcode-scanning');

/** The phone draws its camera behind the page, which steps aside while a scan runs. A browser cannot scan. */
@Injectable({ providedIn: 'root' })
export class BarcodeScannerService {
  private readonly isNative = inject(PLATFORM) !== 'web';
  private readonly app = inject(NativeAppService);
  private readonly platform = inject(Platform);
  private readonly cancelled$ = new Subject<void>();
  private backButton: Subscription | undefined;
  /** A scan that follows at once must not lose its camera to the end of the one before. */
  private cameraStopped = Promise.resolve();

  readonly scannerViewStyleClass = 'qr-scanner';

  /** One result, without a code where there is no scanner; none when the user gives up. The page always comes back. */
  startScan(): Observable<BarcodeScanResult> {
    if (!this.isNative) return of({});
    return defer(() => {
      this.backButton = this.platform.backButton.subscribeWithPriority(10_000, () => this.cancelScan());
      this.hideWebView();
      return this.cameraStopped.then(plugin);
    }).pipe(
      switchMap(({ BarcodeScanner }) =>
        pluginEvents<{ barcodes: { rawValue?: string }[] }>(async (listener) => {
          const registration = await BarcodeScanner.addListener('barcodesScanned', listener);
          await BarcodeScanner.startScan();
          return registration;
        }),
      ),
      map(({ barcodes: [barcode] }) => ({ barcode })),
      tap({ error: (error: unknown) => logger.error('BarcodeScanner.startScan() failed', error) }),
      take(1),
      // The lock screen would lie behind the camera.
      takeUntil(merge(this.cancelled$, this.app.paused$)),
      finalize(() => {
        this.reset();
        this.cameraStopped = this.stopCamera();
      }),
    );
  }

  cancelScan(): void {
    this.cancelled$.next();
  }

  /** Without a camera there is nothing to ask for: the scan itself tells that it finds nothing. */
  async checkOrRequestPermission(): Promise<boolean> {
    if (!this.isNative) return true;
    const { BarcodeScanner } = await plugin();
    if (!(await BarcodeScanner.isSupported()).supported) return true;
    const { camera } = await BarcodeScanner.checkPermissions();
    return camera === 'granted' || (await BarcodeScanner.requestPermissions()).camera === 'granted';
  }

  private reset(): void {
    this.backButton?.unsubscribe();
    this.showWebView();
  }

  private hideWebView(): void {
    document.body.classList.add(this.scannerViewStyleClass);
  }

  private showWebView(): void {
    document.body.classList.remove(this.scannerViewStyleClass);
  }

  private async stopCamera(): Promise<void> {
    try {
      const { BarcodeScanner } = await plugin();
      await BarcodeScanner.removeAllListeners();
      await BarcodeScanner.stopScan();
    } catch (error) {
      logger.error('BarcodeScanner.stopScan() failed', error);
    }
  }
}
