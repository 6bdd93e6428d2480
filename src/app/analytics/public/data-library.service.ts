import { Injectable, inject, untracked } from '@angular/core';
import { Store, createSelector } from '@ngrx/store';
import { NativeAppService } from '@vylo/core/device/native-app.service';
import { PLATFORM } from '@vylo/core/device/platform';
import { environment } from '@vylo/core/settings/environment';
import { selectRouteParams } from '@vylo/core/store/core.store';
import { selectIsBiometricsEnabled } from '@vylo/identity/public/login-faster.store';
import {
  selectIsEmailVerified,
  selectIsLoggedIn,
  selectIsPreviewUser,
} from '@vylo/identity/public/shared-auth.store';
import { selectProfile } from '@vylo/profile/public/profile.selectors';
import type { BasicInsurance, UserProfile } from '@vylo/profile/public/user-profile';
import { logTrackingProblem } from '@vylo/core/tracking/log-tracking-problem';
import { pageBusinessObjects } from './page-business-objects';
import { pageServiceNames } from './tracking-pages';
import { selectPushEnabled } from './push-notification.store';
import { SnowPlowService } from './snow-plow.service';
import type { TrackingEventContext } from './tracking-event-context';
import { TrackingService } from './tracking.service';
import {
  type TrackingBusinessObject,
  type TrackingSchema,
  obfuscateTrackingValue,
  trackingLabelFromElement,
} from '@vylo/core/tracking/ui-event-tracking';

type BusinessObjects = readonly TrackingBusinessObject[];

const selectVisitor = createSelector(
  selectProfile,
  selectIsBiometricsEnabled,
  selectIsEmailVerified,
  selectIsLoggedIn,
  selectIsPreviewUser,
  selectPushEnabled,
  (profile, isBiometricsActive, isEmailConfirmed, isLoggedIn, isPreview, isPushActive) => ({
    profile,
    isPreview,
    flags: {
      is_biometrics_active: isBiometricsActive,
      is_email_confirmed: isEmailConfirmed,
      is_logged_in: isLoggedIn,
      is_push_active: isPushActive,
      is_registered: !isPreview,
    },
  }),
);

/** Adds to every event who, where and what it is about, and hands it to the tracker. */
@Injectable({ providedIn: 'root' })
export class DataLibraryService {
  private readonly store = inject(Store);
  private readonly snowPlow = inject(SnowPlowService);
  private readonly tracking = inject(TrackingService);
  private readonly app = inject(NativeAppService);
  private readonly isNative = inject(PLATFORM) !== 'web';
  private readonly visitor = this.store.selectSignal(selectVisitor);
  private readonly routeParams = this.store.selectSignal(selectRouteParams);
  /** To find out what an event is about takes longer for some; they are sent as they happened. */
  private lastSent: Promise<unknown> = Promise.resolve();

  /** Only a click on the link itself counts, not one on something inside it. Buttons may look like links. */
  trackClick({ target }: Event): void {
    if (!(target instanceof HTMLElement) || !target.matches('a, button.text-link')) return;
    this.trackComponent(target, {
      trigger: 'select',
      label: trackingLabelFromElement(target),
      component: 'hyperlink',
      component_event: 'hyperlink_click',
    });
  }

  /** What happens inside a modal is told a second time, as an event of the modal. */
  trackComponent(element: Element | null, schema: TrackingSchema, businessObjects?: BusinessObjects): void {
    if (schema.component !== 'modal' && element?.closest('ion-modal')) {
      this.trackCustomEvent(
        { ...schema, component: 'modal', component_event: 'modal_select' },
        businessObjects,
      );
    }
    // Whoever tracks from inside an effect must not run again when the profile changes.
    const context = untracked(() => this.getEventContext(businessObjects));
    this.lastSent = Promise.all([context, this.lastSent])
      .then(([context]) => void this.snowPlow.trackEvent(schema, context))
      .catch((error: unknown) => logTrackingProblem('Failed to track event', error));
  }

  /** For events without an element. */
  trackCustomEvent(schema: TrackingSchema, businessObjects?: BusinessObjects): void {
    this.trackComponent(null, schema, businessObjects);
  }

  /** null when nobody is there to be tracked. */
  private async getEventContext(given: BusinessObjects | undefined): Promise<TrackingEventContext | null> {
    const { profile, isPreview, flags } = this.visitor();
    if (!flags.is_logged_in && !isPreview) return null;
    const insurance = profile?.basicInsurance;
    if (!insurance) logTrackingProblem('DataLibrary: No basic insurance found for profile');
    const feature = { service_name: this.getService() ?? '!unmapped_value!' };
    const [version, business_objects] = await Promise.all([
      this.getAppVersion(),
      this.getBusinessObjects(given),
    ]);
    return {
      app: { version, environment: environment.name },
      identity: { ...identityOf(profile), ...flags },
      insurance: insuranceOf(insurance),
      feature,
      business_objects,
    };
  }

  private getService(): string | undefined {
    const { pageId } = this.tracking.getActualPage();
    const service = pageServiceNames.get(pageId ?? '');
    if (!pageServiceNames.has(pageId ?? '') && !environment.production) {
      logTrackingProblem('DataLibrary: No service found for pageId', pageId);
    }
    return service;
  }

  /** What the page is about, then what the event is about. */
  private async getBusinessObjects(given: BusinessObjects | undefined): Promise<BusinessObjects | undefined> {
    const { pageId } = this.tracking.getActualPage();
    const definition = pageBusinessObjects.get(pageId ?? '');
    if (!definition) return given;
    const { type, param, obfuscate } = definition;
    const id: string | undefined = this.routeParams()?.[param];
    if (!id) logTrackingProblem('DataLibrary: No params found for business object', { pageId, param });
    const sentId = id && obfuscate ? await obfuscateTrackingValue(id) : id;
    return [{ entity_id: sentId || 'unknown', entity_type: type }, ...(given ?? [])];
  }

  private async getAppVersion(): Promise<string> {
    return this.isNative ? this.app.installedVersion() : 'web';
  }
}

const identityOf = (profile: UserProfile | undefined) => ({
  user_id: profile?.userId,
  airship_user_id: profile?.userId,
  user_birth_year: profile?.birthdate?.slice(0, 4),
  gender: profile?.gender,
  user_language: profile?.language,
  tracking_group_id: profile?.trackingGroupId,
});

const insuranceOf = (insurance: BasicInsurance | null | undefined) => ({
  insurer_id: insurance?.insurerId,
  model_id: insurance?.modelId,
  product_id: insurance?.productId,
  last_loaded_at: insurance?.confirmed,
  is_loaded: Boolean(insurance?.modelId),
  // Both are ISO texts, which sort by time.
  is_card_valid: (insurance?.cardValidUntil ?? '') >= new Date().toISOString().slice(0, 10),
  has_data_sharing_consent: insurance?.dataSharingConsent === true,
});
