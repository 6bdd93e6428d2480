import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { BarcodeScannerService } from '@vylo/core/device/barcode-scanner.service';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import * as CoreActions from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import { defer } from 'rxjs';
import { map, switchMap, tap } from 'rxjs/operators';

/** From the wish to scan to the code, which goes to the action that the asking screen chose. */
@Injectable()
export class BarcodeEffects {
  private readonly actions$ = inject(Actions);
  private readonly questions = inject(ModalHelperService);
  private readonly scanner = inject(BarcodeScannerService);
  private readonly texts = injectTexts();

  readonly scanBarcode$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CoreActions.scanBarcode),
      switchMap(({ successAction }) =>
        defer(() => this.scanner.checkOrRequestPermission()).pipe(
          map((isGranted) =>
            isGranted
              ? CoreActions.scanBarcodePermissionRequestGranted({ successAction })
              : CoreActions.scanBarcodePermissionRequestDeclined(),
          ),
          mapErrorToFailure(CoreActions.scanBarcodePermissionRequestFailed),
        ),
      ),
    ),
  );

  readonly scanBarcodePermissionRequestGranted$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CoreActions.scanBarcodePermissionRequestGranted),
      map(({ successAction }) => CoreActions.scanBarcodeIfGranted({ successAction })),
    ),
  );

  /** Only the phone's settings can allow it again. */
  readonly scanBarcodePermissionRequestDeclined$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CoreActions.scanBarcodePermissionRequestDeclined),
        tap(() => this.questions.showPermissionSettings('SCAN')),
      ),
    { dispatch: false },
  );

  readonly scanBarcodePermissionRequestFailed$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CoreActions.scanBarcodePermissionRequestFailed),
      map(() => CoreActions.notifyError({ message: this.texts().common.error.barcodePluginPermission })),
    ),
  );

  readonly scanBarcodeWhileGranted$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CoreActions.scanBarcodeIfGranted),
      switchMap(({ successAction }) =>
        this.scanner.startScan().pipe(
          map(({ barcode }) =>
            barcode?.rawValue
              ? successAction({ barcode: barcode.rawValue })
              : CoreActions.scanBarcodeFailed(),
          ),
          mapErrorToFailure(CoreActions.scanBarcodeFailed),
        ),
      ),
    ),
  );

  readonly scanBarcodeFailed$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CoreActions.scanBarcodeFailed),
      map(() => CoreActions.notifyError({ message: this.texts().common.error.barcodePlugin })),
    ),
  );

  readonly scanBarcodeCancel$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CoreActions.scanBarcodeCancel),
        tap(() => this.scanner.cancelScan()),
      ),
    { dispatch: false },
  );
}
