import { TestBed } from '@angular/core/testing';
import { type Provider, importProvidersFrom } from '@angular/core';
import { Platform } from '@ionic/angular/platform';
import { EffectsModule } from '@ngrx/effects';
import { AppLauncherService } from '@vylo/core/device/app-launcher.service';
import { MediaService } from '@vylo/core/device/media.service';
import { PLATFORM } from '@vylo/core/device/platform';
import { logger } from '@vylo/core/logger/logger';
import { ActionSheetService } from '@vylo/core/modals/action-sheet.service';
import { NotifyService } from '@vylo/core/modals/notify.service';
import {
  inAppBrowserOpen,
  openExternalAppOrStore,
  openExternalDynamicLink,
  openMapsApp,
} from '@vylo/core/store/core.actions';
import { PharmacyAppointmentActions } from '@vylo/pharmacy/public/pharmacy-appointment.actions';
import { SymptomcheckerActions } from '@vylo/symptomchecker/public/symptomchecker.actions';
import { EMPTY, throwError } from 'rxjs';
import { TEXTS, setUpApp } from '../../../testing/app';
import { OutboundLinkEffects } from './outbound-link.effects';
import { WebPageEffects } from './web-page.effects';

describe('ways out of the app', () => {
  const notifyError = vi.fn();
  let open: ReturnType<typeof vi.fn>;

  const setUp = (...providers: Provider[]) =>
    setUpApp([
      { provide: NotifyService, useValue: { notifyError } },
      ...providers,
      importProvidersFrom(EffectsModule.forFeature([OutboundLinkEffects, WebPageEffects])),
    ]).store;

  beforeEach(() => {
    open = vi.spyOn(window, 'open').mockReturnValue(null) as never;
    vi.spyOn(logger, 'error').mockReturnValue();
  });

  it.each([
    { device: 'ios', sheet: ['openInAppleMaps', 'openInGoogleMaps', 'cancel'] },
    { device: 'desktop', sheet: ['openInAppleMaps', 'openInGoogleMaps', 'cancel'] },
    { device: 'android', sheet: ['openInGoogleMaps', 'cancel'] },
  ] as const)('offers the maps that $device has', ({ device, sheet }) => {
    const openForResult = vi.fn(() => EMPTY);
    const store = setUp({ provide: ActionSheetService, useValue: { openForResult } });
    vi.spyOn(TestBed.inject(Platform), 'is').mockImplementation((name) => name === device);
    store.dispatch(openMapsApp({ address: 'Müller & Co, Bahnhofstrasse 1, 8001 Zürich' }));

    const [{ buttons }] = openForResult.mock.lastCall as unknown as [
      { buttons: { text: string; handler?: () => void }[] },
    ];
    expect(buttons.map(({ text }) => text)).toEqual(sheet.map((key) => TEXTS.common.actions[key]));
    buttons.at(-2)?.handler?.();
    expect(open.mock.calls[0]?.[0]).toBe(
      'https://www.google.com/maps/search/?api=1&query=Müller %26 Co, Bahnhofstrasse 1, 8001 Zürich',
    );
  });

  it('says so when a page cannot be opened', async () => {
    const store = setUp();
    store.dispatch(inAppBrowserOpen({ url: 'mailto:help@vylo.example' }));
    await vi.waitFor(() =>
      expect(notifyError).toHaveBeenCalledWith(TEXTS.common.error.inAppBrowserLoadError),
    );
  });

  it('fills the feedback form with what is known of the assessment', () => {
    setUp().dispatch(
      SymptomcheckerActions.openSymptomcheckerResultFeedback({
        assessment: {
          id: 'a1',
          token: 't1',
          createDate: '2026-03-05T13:30:00Z',
          assessment: { decisions: { decisionItem1: { decisionCode: 'today' }, decisionItems2: [] } },
        },
      }),
    );
    expect(open.mock.calls[0]?.[0]).toBe(
      `${TEXTS.common.service.url.feedbackGoogleForms.symptomcheckerEnd}&entry.1071240945=a1` +
        '&entry.1569692040=05.03.2026_14:30:00&entry.493093737=today&entry.1821312781=',
    );
  });

  it.each([
    { platform: 'ios', isInstalled: true, opened: 'mytessan://', store: undefined },
    { platform: 'android', isInstalled: false, opened: 'ch.tessan.mytessan', store: /play\.google/ },
    { platform: 'web', isInstalled: false, opened: undefined, store: undefined },
  ])(
    'opens a partner app or its store page on $platform',
    async ({ platform, isInstalled, opened, store }) => {
      const launch = vi.fn().mockResolvedValue(isInstalled);
      setUp(
        { provide: PLATFORM, useValue: platform },
        { provide: AppLauncherService, useValue: { open: launch } },
      ).dispatch(openExternalAppOrStore.openMyTessan());
      await new Promise((resolve) => setTimeout(resolve));

      expect(launch.mock.calls[0]?.[0]).toBe(opened);
      if (store) expect(open.mock.calls[0]?.[0]).toMatch(store);
      else expect(open).not.toHaveBeenCalled();
    },
  );

  it('opens the health coach on phones only', () => {
    setUp({ provide: PLATFORM, useValue: 'ios' }).dispatch(openExternalDynamicLink.openCorisalQuestions());
    expect(open.mock.calls[0]?.[0]).toMatch(/\/vylo\/dossier$/);
  });

  it('says so when the calendar refuses an appointment', () => {
    const openFileFromContent = vi.fn(() => throwError(() => new Error('no calendar')));
    setUp({ provide: MediaService, useValue: { openFileFromContent } }).dispatch(
      PharmacyAppointmentActions.createCalendarEvent({
        title: 'Impfung',
        startDate: new Date(),
        endDate: new Date(),
        filePrefix: 'pharmacy-appointment',
      }),
    );
    expect(openFileFromContent).toHaveBeenCalledWith(
      expect.stringContaining('SUMMARY:Impfung'),
      'pharmacy-appointment-appointment.ics',
      'text/calendar',
      true,
    );
    expect(notifyError).toHaveBeenCalledWith(TEXTS.telemedicine.book.addCalendar.errors.eventNotAdded);
  });
});
