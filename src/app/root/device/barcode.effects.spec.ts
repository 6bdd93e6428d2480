import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Actions, EffectsModule } from '@ngrx/effects';
import { type Action, createAction, props } from '@ngrx/store';
import { BarcodeScannerService } from '@vylo/core/device/barcode-scanner.service';
import { logger } from '@vylo/core/logger/logger';
import { notifyError, scanBarcode } from '@vylo/core/store/core.actions';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import { EMPTY, of, throwError } from 'rxjs';
import { TEXTS, setUpApp } from '../../../testing/app';
import { BarcodeEffects } from './barcode.effects';

const found = createAction('[Medifinder] Barcode Found', props<{ barcode: string }>());
const { barcodePlugin, barcodePluginPermission } = TEXTS.common.error;

describe('scanning a barcode', () => {
  it.each([
    {
      what: 'a code',
      permission: () => Promise.resolve(true),
      scan: of({ barcode: { rawValue: '7680504110121' } }),
      then: found({ barcode: '7680504110121' }),
    },
    { what: 'no code', permission: () => Promise.resolve(true), scan: of({}), then: barcodePlugin },
    { what: 'a cancelled scan', permission: () => Promise.resolve(true), scan: EMPTY, then: undefined },
    {
      what: 'a camera that fails',
      permission: () => Promise.resolve(true),
      scan: throwError(() => new Error('no camera')),
      then: barcodePlugin,
    },
    {
      what: 'a refused camera',
      permission: () => Promise.resolve(false),
      scan: EMPTY,
      then: undefined,
      settings: 1,
    },
    {
      what: 'a failed question for the camera',
      permission: () => Promise.reject(new Error('no question')),
      scan: EMPTY,
      then: barcodePluginPermission,
    },
  ])('$what', async ({ permission, scan, then, settings = 0 }) => {
    vi.spyOn(logger, 'error').mockReturnValue();
    const scanner = { checkOrRequestPermission: permission, startScan: () => scan };
    const { store } = setUpApp([
      { provide: BarcodeScannerService, useValue: scanner },
      importProvidersFrom(EffectsModule.forFeature([BarcodeEffects])),
    ]);
    const showSettings = vi.spyOn(TestBed.inject(ModalHelperService), 'showPermissionSettings');
    showSettings.mockReturnValue();
    const seen: Action[] = [];
    TestBed.inject(Actions).subscribe((action) => seen.push(action));

    store.dispatch(scanBarcode({ successAction: found }));
    await new Promise((resolve) => setTimeout(resolve));

    expect(showSettings).toHaveBeenCalledTimes(settings);
    const outcome = seen.find(({ type }) => type === found.type || type === notifyError.type);
    expect(outcome).toEqual(typeof then === 'string' ? notifyError({ message: then }) : then);
  });
});
