/*
 * Runs the tracking chain from router and document events up to SnowPlowService.trackEvent, which
 * is replaced so that events land in a list instead of being sent. Each test in the group first
 * calls start, then navigates or raises events, and waits before it looks at the list, because
 * events arrive asynchronously. The last test needs no app and only compares two tables.
 */
import { ChangeDetectionStrategy, Component, importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { StoreRouterConnectingModule } from '@ngrx/router-store';
import type { CachedStartState } from '@vylo/core/store/cached-start-state';
import { logger } from '@vylo/core/logger/logger';
import { setUpApp } from '../../../testing/app';
import { pageBusinessObjects } from './page-business-objects';
import { RouterTrackingModule } from './router-tracking.module';
import { SnowPlowService } from './snow-plow.service';
import type { TrackingEventContext } from './tracking-event-context';
import { trackingPageIds } from './tracking-pages';
import { type TrackingSchema, trackUiEvent } from '@vylo/core/tracking/ui-event-tracking';

@Component({ selector: 'vylo-page', template: '', changeDetection: ChangeDetectionStrategy.OnPush })
class Page {}

const SCHEMA: TrackingSchema = {
  trigger: 'select',
  label: 'Close',
  component: 'button',
  component_event: 'button_click',
};

describe('analytics', () => {
  let sent: [TrackingSchema, TrackingEventContext | null][];
  const events = () => sent.map(([{ component_event, label }]) => [component_event, label]);

  // Has to come first in a test, as it builds the app and empties the list. The page route is
  // nested with an empty level in between, so the pattern must be joined from several levels to
  // give /page/home.
  function start(known: Partial<CachedStartState>) {
    setUpApp(
      [
        provideRouter([
          { path: 'page', children: [{ path: '', children: [{ path: 'home', component: Page }] }] },
          { path: 'chronic-guide/:slug', component: Page },
          { path: 'unknown', component: Page },
        ]),
        importProvidersFrom(StoreRouterConnectingModule.forRoot(), RouterTrackingModule),
      ],
      known,
    );
    sent = [];
    vi.spyOn(TestBed.inject(SnowPlowService), 'trackEvent').mockImplementation(async (...event) => {
      sent.push(event);
    });
  }
  const visit = (url: string) => TestBed.inject(Router).navigateByUrl(url);
  const settled = () => new Promise((resolve) => setTimeout(resolve));
  afterEach(() => vi.restoreAllMocks());

  it('tells where a preview user is', async () => {
    start({ isPreviewMode: true });
    await visit('/page/home?from=map');
    await settled();
    const [[schema, context] = []] = sent;
    expect(schema).toMatchObject({ trigger: 'display', component: 'screen', label: 'home page' });
    expect(context).toMatchObject({
      feature: { service_name: 'nav_home' },
      identity: { is_registered: false, is_logged_in: false },
    });
  });

  // For the unlisted route triggerPageViewEvent returns null before it replaces the current page.
  // The visit adds no event, and the click that follows still belongs to nav_home.
  it('stays at the last page that it knows', async () => {
    const logged = vi.spyOn(logger, 'error').mockReturnValue();
    start({ isPreviewMode: true });
    await visit('/page/home');
    await visit('/unknown');
    trackUiEvent({ element: null, schema: SCHEMA });
    await settled();
    expect(logged).toHaveBeenCalledWith('Missing tracking page', expect.any(Error));
    expect(sent.map(([, context]) => context?.feature.service_name)).toEqual(['nav_home', 'nav_home']);
  });

  it('never tells which illness an article is about, and keeps the order', async () => {
    start({ isPreviewMode: true });
    const businessObjects = [{ entity_id: '1', entity_type: 'spotlight' }];
    // On a busy device the one that began first may end last.
    const digest = crypto.subtle.digest.bind(crypto.subtle);
    // Only the first digest, that of the page view, is held back by 50 ms; later calls reach the
    // real one. Without a queue the click would overtake the page view.
    vi.spyOn(crypto.subtle, 'digest').mockImplementationOnce(async (...text) => {
      await new Promise((resolve) => setTimeout(resolve, 50));
      return digest(...text);
    });
    await visit('/chronic-guide/diabetes');
    trackUiEvent({ element: null, schema: SCHEMA, businessObjects });
    await vi.waitFor(() => expect(sent).toHaveLength(2));
    const [page, click] = sent.map(([, context]) => context?.business_objects ?? []);
    // A click carries the objects of its page first, then its own.
    expect(click).toEqual([...(page ?? []), ...businessObjects]);
    expect(page).toEqual([
      { entity_type: 'chronic_guide', entity_id: expect.stringMatching(/^[\da-f]{64}$/) },
    ]);
  });

  it('tells of a click in a modal twice, and of one on a link without any code', async () => {
    start({ isPreviewMode: true });
    const modal = document.createElement('ion-modal');
    modal.innerHTML = '<a>Mehr\n  dazu</a><a><b>Fett</b></a><button class="text-link">Ändern</button>';
    document.body.append(modal);
    trackUiEvent({ element: modal.firstElementChild, schema: SCHEMA });
    trackUiEvent({
      element: modal,
      schema: { ...SCHEMA, component: 'modal', component_event: 'modal_display' },
    });
    // Three clicks, but only two pairs of events are expected: the one on the bold text inside the
    // second link adds none. The line break in the first label shrinks to a single space.
    for (const target of modal.querySelectorAll<HTMLElement>('a:first-child, b, button')) target.click();
    await settled();
    modal.remove();
    expect(events()).toEqual([
      ['modal_select', 'Close'],
      ['button_click', 'Close'],
      ['modal_display', 'Close'],
      ['modal_select', 'Mehr dazu'],
      ['hyperlink_click', 'Mehr dazu'],
      ['modal_select', 'Ändern'],
      ['hyperlink_click', 'Ändern'],
    ]);
  });

  // Events still reach trackEvent here, but with null as context, on which the real method returns
  // at once.
  it('knows nothing of who is neither logged in nor in preview', async () => {
    start({ isPreviewMode: false });
    trackUiEvent({ element: null, schema: SCHEMA });
    await settled();
    expect(sent).toEqual([[SCHEMA, null]]);
  });
});

// Compares with page names, not route patterns. Filtering makes a failure list the names that do
// not fit.
it('knows every page that it wants to say more of', () => {
  const names = new Set(trackingPageIds.values());
  expect([...pageBusinessObjects.keys()].filter((page) => !names.has(page))).toEqual([]);
});
