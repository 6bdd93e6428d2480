import { resetApp } from '@vylo/core/store/core.actions';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { setUpApp } from '../../../testing/app';
import { defaultLayout } from './default-layout';
import { ExperimentDefinitions } from './experiments';
import type { LayoutConfig } from './layout-config';
import {
  LayoutActions,
  selectCoBrandingTheme,
  selectData,
  selectLayoutState,
  selectVavurUnreadIcon,
} from './layout.store';

const arrived = (layoutConfig: LayoutConfig) => LayoutActions.loadLayoutSucceeded({ layoutConfig });
const card = (id: string) => ({ id, hideable: true, frontside: { type: 'TEXT' } });

describe('layout', () => {
  it('stays the same object while the server says the same', () => {
    const { store } = setUpApp();
    const state = store.selectSignal(selectLayoutState);
    store.dispatch(arrived(defaultLayout()));
    const { data } = state();

    store.dispatch(LayoutActions.guidePageRefreshed());
    expect(state().loading).toBe(true);
    store.dispatch(arrived({ ...defaultLayout(), recentlyUsedConfig: ['x'] } as LayoutConfig));
    expect(state()).toMatchObject({ loading: false, initialLoading: false });
    expect(state().data).toBe(data);

    store.dispatch(arrived({ ...defaultLayout(), version: '2' }));
    expect(state().data?.version).toBe('2');
  });

  it('loses every card with the id that was hidden, and leaves the others as they are', () => {
    const { store } = setUpApp();
    const data = store.selectSignal(selectData);
    store.dispatch(arrived({ ...defaultLayout(), spotlights: [card('a'), card('b'), card('a')] }));
    const kept = data()?.spotlights[1];
    const tap = { spotlightType: 'TEXT', side: 'front', step: 0 } as const;
    store.dispatch(LayoutActions.spotlightCardHidden({ ...tap, id: 'a' }));
    expect(data()?.spotlights).toHaveLength(1);
    expect(data()?.spotlights[0]).toBe(kept);
  });

  it('is gone with the user, but for the theme that a developer looks at', () => {
    const { store } = setUpApp();
    const items = [{ type: 'MEDICATION', resourceId: '1' }];
    store.dispatch(arrived(defaultLayout()));
    store.dispatch(LayoutActions.setRecentlyUsedItems({ items }));
    store.dispatch(LayoutActions.setDebugTheme({ theme: 'insurance-tessan' }));
    store.dispatch(resetApp({ isFullReset: false }));
    expect(store.selectSignal(selectLayoutState)()).toMatchObject({
      data: null,
      initialLoading: true,
      recentlyUsedConfig: [],
    });
    expect(store.selectSignal(selectCoBrandingTheme)()).toBe('insurance-tessan');
  });
});

describe('profile entry', () => {
  const partner = { insurerId: '8' };
  it.each([
    { who: 'a user who could load the details', marked: true },
    { who: 'a guest', isLoggedIn: false, marked: false },
    { who: 'somebody with another insurer', basicInsurance: { insurerId: '32' }, marked: false },
    { who: 'a user who has loaded them', basicInsurance: { ...partner, customerId: '1' }, marked: false },
    {
      who: 'a user who has begun to',
      experiments: { hasStartedVavurUnreadIconExperiment: true },
      marked: false,
    },
  ])(
    'is marked for $who: $marked',
    ({ isLoggedIn = true, basicInsurance = partner, experiments, marked }) => {
      const { store } = setUpApp([], {
        cachedUserData: { language: 'de', basicInsurance },
        experiments: experiments ?? null,
      });
      const idTokenClaims = isLoggedIn ? { email: 'a@b.ch' } : null;
      const auth0ClientState = { idTokenClaims, user: null };
      store.dispatch(SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState }));
      expect(store.selectSignal(selectVavurUnreadIcon)()).toBe(marked);
    },
  );
});

describe('experiments', () => {
  type Name = keyof typeof ExperimentDefinitions;
  const guest = { isPreview: true };
  it.each<[Name, number, object, boolean]>([
    ['DATA_SHARING_CONSENT', 0, {}, true],
    ['DATA_SHARING_CONSENT', 50, {}, true],
    ['DATA_SHARING_CONSENT', 51, {}, false],
    ['DISCOVER_TAB', 26, {}, true],
    ['DISCOVER_TAB', 76, {}, false],
    ['DISCOVER_TAB', 26, guest, false],
    ['REGISTRATION_DURING_SELECT_INSURER', 33, guest, false],
    ['REGISTRATION_AFTER_SELECT_INSURER', 33, guest, true],
    ['REGISTRATION_AFTER_SELECT_INSURER', 33, {}, false],
    ['PREVIEW_USER_CREATE_ACCOUNT_BUTTON', 33, guest, true],
    ['PREVIEW_USER_CREATE_ACCOUNT_BUTTON', 40, guest, false],
    ['SERVICE_RECOMMENDATION_AFTER_SELECT_INSURER', 100, {}, true],
    ['SERVICE_RECOMMENDATION_AFTER_SELECT_INSURER', -1, {}, false],
    ['OPTIONAL_VAVUR_LOAD', 50, { isVavurLoadable: true }, true],
    ['OPTIONAL_VAVUR_LOAD', 50, {}, false],
    ['OPTIONAL_VAVUR_LOAD', 50, { isVavurLoadable: true, hasVavurLoaded: true }, false],
  ])('%s in group %i %o: %s', (name, trackingGroupId, differences, expected) => {
    const context = { trackingGroupId, isPreview: false, hasVavurLoaded: false, isVavurLoadable: false };
    expect(ExperimentDefinitions[name]({ ...context, ...differences })).toBe(expected);
  });
});
