import { TestBed } from '@angular/core/testing';
import { Actions } from '@ngrx/effects';
import type { Action } from '@ngrx/store';
import { PhoneSettingsService } from '@vylo/core/device/phone-settings.service';
import { PLATFORM, type PlatformName } from '@vylo/core/device/platform';
import { updateLockscreenStatus } from '@vylo/core/store/core.actions';
import { defaultLayout } from '@vylo/home/public/default-layout';
import type { LayoutConfig } from '@vylo/home/public/layout-config';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { TEXTS, setUpApp } from '../../../testing/app';
import { HomePage } from './home.page';

const inOrder = (...types: string[]) => types.map((type, index) => ({ order: index, type }));
const { services } = TEXTS;

describe('home', () => {
  async function open({ layout, platform = 'web' }: { layout?: LayoutConfig; platform?: PlatformName } = {}) {
    const openSettings = vi.fn();
    await TestBed.configureTestingModule({ imports: [HomePage] }).compileComponents();
    const { store } = setUpApp([
      { provide: PLATFORM, useValue: platform },
      { provide: PhoneSettingsService, useValue: { open: openSettings } },
    ]);
    const seen: Action[] = [];
    TestBed.inject(Actions).subscribe((action) => seen.push(action));
    if (layout) store.dispatch(LayoutActions.loadLayoutSucceeded({ layoutConfig: layout }));
    const fixture = TestBed.createComponent(HomePage);
    await fixture.whenStable();
    const page = fixture.nativeElement as HTMLElement;
    const labels = (selector: string) =>
      [...page.querySelectorAll(`${selector} :is(.label, .text > :first-child)`)].map(
        (label) => label.textContent,
      );
    return { store, fixture, page, labels, seen, openSettings };
  }

  it('shows the first two services that are active, and the shortcuts in the server’s order', async () => {
    const { store, fixture, labels } = await open({
      layout: {
        ...defaultLayout(),
        teaserCards: inOrder(
          'CORISAL_HEALTH_COACH',
          'UNKNOWN',
          'DOCTOR_SEARCH',
          'SYMPTOM_CHECKER',
          'PREVENTIVE_CARE',
        ),
        shortcutItems: inOrder('UPLOAD_MEDICAL_DOCUMENT', 'UNKNOWN', 'ALLERGIES', 'MEDICATION'),
      },
    });
    expect(labels('vylo-tile-button')).toEqual([
      services.DOCTOR_SEARCH.teaser,
      services.SYMPTOM_CHECKER.teaser,
    ]);
    expect(labels('vylo-list-item')).toEqual([
      TEXTS.layout.shortcuts.uploadDocument,
      services.MEDICATION.title,
    ]);

    // The same rows, but other services are switched on.
    const activeServices = [...defaultLayout().activeServices, 'ALLERGIES'];
    const shortcutItems = inOrder('UPLOAD_MEDICAL_DOCUMENT', 'UNKNOWN', 'ALLERGIES', 'MEDICATION');
    const layoutConfig = { ...defaultLayout(), shortcutItems, activeServices };
    store.dispatch(LayoutActions.loadLayoutSucceeded({ layoutConfig }));
    await fixture.whenStable();
    expect(labels('vylo-list-item')).toContain(services.ALLERGIES.title);
  });

  it('opens a shortcut once for each tap', async () => {
    const { page, seen } = await open({
      layout: { ...defaultLayout(), shortcutItems: inOrder('MEDICATION') },
    });
    page.querySelector<HTMLElement>('vylo-list-item button')?.click();
    const config = { order: 0, type: 'MEDICATION' };
    expect(seen.filter(({ type }) => type === LayoutActions.shortcutClicked.type)).toEqual([
      LayoutActions.shortcutClicked({ config }),
    ]);
  });

  it('offers help in an emergency before there is anything else to show', async () => {
    const { page } = await open();
    expect(page.querySelector('[aria-busy]')).not.toBeNull();
    expect(page.querySelector('ion-refresher')).toBeNull();
    expect(page.querySelector('vylo-sos-button a')?.getAttribute('href')).toBe('/sos');
  });

  it.each([
    { who: 'a user whose phone has no lock', isShown: true },
    { who: 'a user whose phone has one', hasLock: true, isShown: false },
    { who: 'a user whose phone has not told yet', hasLock: undefined, isShown: false },
    { who: 'a guest', isLoggedIn: false, isShown: false },
    { who: 'a user in a browser', platform: 'web' as const, isShown: false },
  ])('warns $who of missing protection: $isShown', async (user) => {
    const { platform = 'ios', isLoggedIn = true, isShown } = user;
    const hasLock = 'hasLock' in user ? user.hasLock : false;
    const { store, fixture, page, openSettings } = await open({ layout: defaultLayout(), platform });
    const auth0ClientState = { idTokenClaims: isLoggedIn ? { email: 'a@b.ch' } : null, user: null };
    store.dispatch(SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState }));
    if (hasLock !== undefined) store.dispatch(updateLockscreenStatus({ status: hasLock }));
    await fixture.whenStable();
    page.querySelector<HTMLElement>('vylo-notice button')?.click();
    expect(openSettings).toHaveBeenCalledTimes(isShown ? 1 : 0);
  });
});
