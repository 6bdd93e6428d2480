import { Injectable, inject } from '@angular/core';
import { PLATFORM } from '@vylo/core/device/platform';
import { logger } from '@vylo/core/logger/logger';
import { environment } from '@vylo/core/settings/environment';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import { Subject } from 'rxjs';
import type { SendEvent } from './snow-plow-tracker';
import type { TrackingEventContext } from './tracking-event-context';
import type { TrackingSchema } from '@vylo/core/tracking/ui-event-tracking';

const COOKIE_NAME = 'mxq-sp';

/** Here older versions left in clear what they could not send. */
const OLD_QUEUE = 'snowplowOutQueue_mxq-sp1';

/** Milliseconds. What the user does shows its effect first. */
const PAUSE = 100;

const schemaOf = (name: string): string => `iglu:example.vylo/${name}/jsonschema/1-0-0`;

/** Sends the events of users who have opted in; of others nothing leaves the device. */
@Injectable({ providedIn: 'root' })
export class SnowPlowService {
  private readonly storage = inject(StorageService);
  private readonly platform = inject(PLATFORM);

  /** The tracker gives the device its name, if it has none yet. */
  readonly deviceNamed$ = new Subject<void>();

  private isOptedIn: boolean | undefined;
  private readonly optInRestored = this.restoreOptIn();
  private sendEvent: Promise<SendEvent> | undefined;
  /** Set by the first event that names a user; only opting out clears it. */
  private userId: string | undefined;

  constructor() {
    // Browsers that may keep nothing refuse this, too.
    void Promise.resolve()
      .then(() => localStorage.removeItem(OLD_QUEUE))
      .catch(() => undefined);
  }

  optInTracking(): void {
    logger.debug('SnowPlow::optIn');
    this.saveOptIn(true, 'SnowPlow::optInTracking');
  }

  optOutTracking(): void {
    logger.debug('SnowPlow::optOut');
    this.userId = undefined;
    this.saveOptIn(false, 'SnowPlow::optOutTracking');
  }

  /** Never fails towards the caller. Without a context nobody is there to be tracked. */
  async trackEvent(schema: TrackingSchema, context: TrackingEventContext | null): Promise<void> {
    if (!context) return;
    await this.pause();
    const payload = this.buildPayload(schema, context);
    logger.debug(`SnowPlow::${schema.component}(${schema.component_event})`, payload);
    await this.optInRestored;
    if (environment.name === 'cypress' || !this.isOptedIn) return;
    const userId = (this.userId ??= context.identity.user_id);
    try {
      const sendEvent = await (this.sendEvent ??= this.loadTracker());
      sendEvent(payload, userId);
    } catch (error) {
      this.sendEvent = undefined;
      logger.info('SnowPlow::trackEvent', error);
    }
  }

  buildPayload(schema: TrackingSchema, context: TrackingEventContext) {
    const { identity, app, insurance, feature, business_objects = [] } = context;
    return {
      event: {
        schema: schemaOf('user_interaction'),
        data: {
          ...schema,
          // Where a word may part at the end of a line is no part of its name.
          label: schema.label.replaceAll('\u00ad', '').replaceAll('\u2011', '-').toLowerCase(),
        },
      },
      context: [
        { schema: schemaOf('x01_identity'), data: present(identity) },
        { schema: schemaOf('x02_app'), data: present(app) },
        { schema: schemaOf('x03_insurance'), data: present(insurance) },
        { schema: schemaOf('x05_feature'), data: present(feature) },
        { schema: schemaOf('x06_business_objects'), data: { business_objects } },
      ],
    };
  }

  /** The tracker's name for this device, which it keeps in a cookie; none before its first event. */
  getDomainUserId(): string | undefined {
    return new RegExp(`${COOKIE_NAME}id\\.\\w+=([^.;]+)`).exec(document.cookie)?.[1];
  }

  getUserId(): string | undefined {
    return this.userId;
  }

  private pause(): Promise<void> {
    return new Promise((resolve) => setTimeout(resolve, PAUSE));
  }

  private async loadTracker(): Promise<SendEvent> {
    const { createTracker } = await import('./snow-plow-tracker');
    const sendEvent = createTracker(this.platform, COOKIE_NAME);
    this.deviceNamed$.next();
    return sendEvent;
  }

  private async restoreOptIn(): Promise<void> {
    const stored = await this.storage.get(StorageKey.TRACKING_OPT_IN).catch(() => false);
    this.isOptedIn ??= stored === true;
  }

  private saveOptIn(isOptedIn: boolean, action: string): void {
    this.isOptedIn = isOptedIn;
    this.storage
      .set(StorageKey.TRACKING_OPT_IN, isOptedIn)
      .catch((error: unknown) => logger.error(action, error));
  }
}

/** The collector expects fields without a value to be missing. */
const present = (fields: object): Record<string, unknown> =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => (value ?? null) !== null));
