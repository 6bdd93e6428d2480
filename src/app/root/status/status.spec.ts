import { type Provider, importProvidersFrom, inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Actions, EffectsModule } from '@ngrx/effects';
import type { Action } from '@ngrx/store';
import type { RemoteAppVersion, RichText } from '@vylo/core/content/content.types';
import { ContentfulService } from '@vylo/core/content/contentful.service';
import { AppUpdateService } from '@vylo/core/device/app-update.service';
import { NativeAppService } from '@vylo/core/device/native-app.service';
import { PLATFORM } from '@vylo/core/device/platform';
import { ModalService } from '@vylo/core/modals/modal.service';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import * as CoreActions from '@vylo/core/store/core.actions';
import { type Observable, NEVER, Subject, of, throwError } from 'rxjs';
import { setUpApp } from '../../../testing/app';
import { AppForceUpdateComponent } from './app-force-update.component';
import { AppStatusEffects } from './app-status.effects';
import { StatusModalEffects } from './status-modal.effects';

const text = (value: string) =>
  ({
    nodeType: 'document',
    data: {},
    content: [
      {
        nodeType: 'paragraph',
        data: {},
        content: [{ nodeType: 'text', value, marks: [], data: {} }],
      },
    ],
  }) as RichText;

const status: RemoteAppVersion = {
  disabled: false,
  disabledMessage: text('Pause'),
  minVersion: '1.0.0',
  minVersionMessage: text('Zu alt'),
  infoVersion: '1.0.0',
  infoVersionMessage: text('Neu'),
};

function setUp(
  platform: string,
  effects: (typeof AppStatusEffects | typeof StatusModalEffects)[],
  ...others: Provider[]
) {
  const { store } = setUpApp([
    { provide: PLATFORM, useValue: platform },
    { provide: NativeAppService, useValue: { installedVersion: () => Promise.resolve('1.4.0') } },
    ...others,
    importProvidersFrom(EffectsModule.forFeature(effects)),
  ]);
  const seen: Action[] = [];
  TestBed.inject(Actions).subscribe((action) => seen.push(action));
  return { store, seen };
}

describe('status of the app', () => {
  beforeEach(() => localStorage.clear());

  const { minVersionMessage, disabledMessage, infoVersionMessage } = status;
  it.each([
    ['is fine', {}, undefined],
    ['is too old, and disabled as well', { minVersion: '1.4.1', disabled: true }, 'minVersionMessage'],
    ['is disabled, and an update is there', { disabled: true, infoVersion: '2' }, 'disabledMessage'],
    ['has an update', { infoVersion: '1.10' }, 'infoVersionMessage'],
    ['is as new as can be', { infoVersion: '1.4' }, undefined],
  ] as const)('%s', async (_name, changes, message) => {
    const { store, seen } = setUp('ios', [AppStatusEffects]);
    store.dispatch(CoreActions.loadRemoteAppVersionSuccess({ remoteAppVersion: { ...status, ...changes } }));
    await new Promise((resolve) => setTimeout(resolve, 10));
    const expected = {
      minVersionMessage: CoreActions.openForceUpdateModal({ minVersionMessage }),
      disabledMessage: CoreActions.openAppDisabledModal({ disabledMessage }),
      infoVersionMessage: CoreActions.openUpdateModal({ infoVersionMessage }),
    };
    expect(seen.slice(1)).toEqual(message ? [expected[message]] : []);
  });

  it('offers an update again only after a while, and nothing in a browser', async () => {
    await TestBed.inject(StorageService).set(StorageKey.APP_DATE_CLOSED_UPDATE_MODAL, Date.now() / 1000);
    TestBed.resetTestingModule();
    for (const platform of ['ios', 'web']) {
      const { store, seen } = setUp(platform, [AppStatusEffects]);
      const remoteAppVersion = { ...status, infoVersion: '2', disabled: platform === 'web' };
      store.dispatch(CoreActions.loadRemoteAppVersionSuccess({ remoteAppVersion }));
      await new Promise((resolve) => setTimeout(resolve, 10));
      expect(seen).toHaveLength(1);
      TestBed.resetTestingModule();
    }
  });
});

describe('a disabled app', () => {
  afterEach(() => vi.useRealTimers());

  it('asks every three seconds before the user’s eyes, failures included, and opens once it may', async () => {
    vi.useFakeTimers();
    const answers: Observable<RemoteAppVersion>[] = [
      of({ ...status, disabled: true }),
      throwError(() => new Error('offline')),
      of({ ...status, disabled: true }),
      // The modal is still on its way when the first good news comes.
      of(status),
      of(status),
    ];
    const getAppVersion = vi.fn(() => answers.shift() ?? NEVER);
    const closed = new Subject();
    const modals = { openForResult: vi.fn(() => closed), dismiss: vi.fn().mockResolvedValue(false) };
    const { store, seen } = setUp(
      'ios',
      [StatusModalEffects],
      { provide: ContentfulService, useValue: { getAppVersion } },
      { provide: ModalService, useValue: modals },
    );

    store.dispatch(CoreActions.openAppDisabledModal(status));
    store.dispatch(CoreActions.openAppDisabledModal(status));
    await vi.dynamicImportSettled();
    await vi.advanceTimersByTimeAsync(3100);
    expect(getAppVersion).toHaveBeenCalledTimes(2);
    expect(modals.openForResult).toHaveBeenCalledTimes(1);

    store.dispatch(CoreActions.appPaused());
    await vi.advanceTimersByTimeAsync(60_000);
    expect(getAppVersion).toHaveBeenCalledTimes(2);

    store.dispatch(CoreActions.appResumedBeforeUnlock());
    await vi.advanceTimersByTimeAsync(3100);
    expect(seen.at(-1)).toEqual(CoreActions.closeAppDisabledModal());
    expect(modals.dismiss).toHaveBeenCalledWith('modal_app_disabled', undefined, 'enabled');
    modals.dismiss.mockImplementation(async () => closed.next({}));
    await vi.advanceTimersByTimeAsync(60_000);
    expect(modals.dismiss).toHaveBeenCalledTimes(2);
    expect(getAppVersion).toHaveBeenCalledTimes(5);
  });
});

describe('a needed update', () => {
  it.each([
    { platform: 'ios', isUpdated: false, opened: /apps\.apple/ },
    { platform: 'android', isUpdated: false, opened: /play\.google/ },
    { platform: 'android', isUpdated: true, opened: undefined },
  ])('comes from the store of $platform unless the phone renews the app itself', async (given) => {
    const open = vi.spyOn(window, 'open').mockReturnValue(null);
    open.mockClear();
    setUp(given.platform, [], {
      provide: AppUpdateService,
      useValue: { updateInPlace: () => Promise.resolve(given.isUpdated) },
    });
    const fixture = TestBed.createComponent(AppForceUpdateComponent, {
      bindings: [inputBinding('minVersionMessage', () => status.minVersionMessage)],
    });
    await fixture.whenStable();
    const page = fixture.nativeElement as HTMLElement;

    expect(page.textContent).toContain('Zu alt');
    page.querySelector('button')?.click();
    await fixture.whenStable();
    if (given.opened) expect(open.mock.calls[0]?.[0]).toMatch(given.opened);
    else expect(open).not.toHaveBeenCalled();
  });
});
