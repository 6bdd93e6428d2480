import { TestBed } from '@angular/core/testing';
import { logger } from '@vylo/core/logger/logger';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import { setUpApp } from '../../../testing/app';
import { SnowPlowService } from './snow-plow.service';
import type { TrackingEventContext } from './tracking-event-context';

const schema = {
  trigger: 'select',
  label: 'Clo\u00adse',
  component: 'button',
  component_event: 'button_click',
} as const;
const contextOf = (user_id?: string): TrackingEventContext => ({
  app: { version: 'web', environment: 'local' },
  identity: {
    user_id,
    is_biometrics_active: false,
    is_email_confirmed: false,
    is_logged_in: true,
    is_registered: true,
  },
  insurance: { is_card_valid: false, is_loaded: false, has_data_sharing_consent: false },
  feature: { service_name: 'nav_home' },
});

it('sends events of users who opted in, under the name that the first of them gave', async () => {
  const sent: Record<string, string>[] = [];
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (request) => {
    sent.push(...(await (request as Request).json()).data);
    return new Response('ok');
  });
  vi.spyOn(logger, 'debug').mockReturnValue();
  localStorage.setItem('snowplowOutQueue_mxq-sp1', '[]');
  setUpApp();
  const tracker = TestBed.inject(SnowPlowService);
  const names: unknown[] = [];
  tracker.deviceNamed$.subscribe(() => names.push(tracker.getDomainUserId()));
  await tracker.trackEvent(schema, contextOf('somebody'));

  tracker.optInTracking();
  await tracker.trackEvent(schema, null);
  await tracker.trackEvent(schema, contextOf());
  await tracker.trackEvent(schema, contextOf('anna'));
  await tracker.trackEvent(schema, contextOf('beat'));
  tracker.optOutTracking();
  await tracker.trackEvent(schema, contextOf('anna'));
  tracker.optInTracking();
  await tracker.trackEvent(schema, contextOf('beat'));

  await vi.waitFor(() => expect(sent).toHaveLength(4));
  expect(sent.map(({ uid }) => uid)).toEqual([undefined, 'anna', 'anna', 'beat']);
  expect(sent[0]).toMatchObject({
    aid: 'web-prd-local',
    duid: tracker.getDomainUserId(),
    url: location.origin,
    ue_pr: expect.stringContaining('"label":"close"'),
  });
  expect(names).toEqual([sent[0]?.['duid']]);
  // Nothing of it stays on the device in clear, not even while it waits.
  expect(Object.keys(localStorage).filter((key) => key.startsWith('snowplow'))).toEqual([]);
  expect(await TestBed.inject(StorageService).get(StorageKey.TRACKING_OPT_IN)).toBe(true);
});

it('leaves out what has no value', () => {
  setUpApp();
  const context = { ...contextOf(), insurance: { ...contextOf().insurance, model_id: null as never } };
  const payload = TestBed.inject(SnowPlowService).buildPayload(schema, context);
  expect(payload.context.flatMap(({ data }) => Object.values(data))).not.toContain(null);
});
