import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { Platform } from '@ionic/angular/platform';
import { EffectsModule } from '@ngrx/effects';
import { resetApp } from '@vylo/core/store/core.actions';
import { firstValueFrom } from 'rxjs';
import { setUpApp } from '../../../testing/app';
import { pressBack } from '../../../testing/back-button';
import { ActionSheetService } from './action-sheet.service';
import { ModalEffects } from './modal.effects';

const shown = () => document.querySelector<HTMLElement>('ion-action-sheet:not(.overlay-hidden)');
const eventually = (expectation: () => void) => vi.waitFor(expectation);

describe('action sheet', () => {
  let store: ReturnType<typeof setUpApp>['store'];
  const heard = vi.fn();
  const completed = vi.fn();

  beforeEach(() => {
    ({ store } = setUpApp([
      importProvidersFrom(EffectsModule.forFeature([ModalEffects])),
      provideRouter([{ path: '**', children: [] }]),
    ]));
    TestBed.inject(ActionSheetService)
      .openForResult({ id: 'upload', buttons: [{ text: 'Foto', role: 'CAMERA', data: { quality: 85 } }] })
      .subscribe({ next: ({ role, data }) => heard(role, data), complete: completed });
  });

  afterEach(() => document.querySelectorAll('ion-action-sheet').forEach((sheet) => sheet.remove()));

  it('answers with the chosen button', async () => {
    await eventually(() => {
      shown()?.querySelector('button')?.click();
      expect(heard).toHaveBeenCalledExactlyOnceWith('CAMERA', { quality: 85 });
    });
    expect(completed).toHaveBeenCalled();
  });

  it('goes before the page behind it does', async () => {
    const page = vi.fn();
    TestBed.inject(Platform).backButton.subscribeWithPriority(9999, page);
    await eventually(() => {
      if (heard.mock.calls.length === 0) pressBack();
      expect(heard).toHaveBeenCalledExactlyOnceWith('backdrop', undefined);
    });
    expect(page).not.toHaveBeenCalled();
  });

  it('goes with the session, also when that ends while it opens', async () => {
    store.dispatch(resetApp({ isFullReset: false }));
    await eventually(() => expect(heard).toHaveBeenCalledExactlyOnceWith('cancel', undefined));
    expect(shown()).toBeNull();
  });

  it('never comes above the emergency numbers', async () => {
    await TestBed.inject(Router).navigateByUrl('/sos');
    const late = TestBed.inject(ActionSheetService).openForResult({ id: 'late', buttons: [] });
    expect(await firstValueFrom(late)).toEqual({ role: 'cancel' });
    expect(document.querySelector('#late')).toBeNull();
  });
});
