import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store, createSelector } from '@ngrx/store';
import { injectReloads } from '@vylo/core/device/resumed';
import { logger } from '@vylo/core/logger/logger';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import { appReady, notifyError, resetApp } from '@vylo/core/store/core.actions';
import { selectIsAwake } from '@vylo/core/store/core.store';
import { isEqual } from '@vylo/core/store/is-equal';
import { injectTexts } from '@vylo/core/texts/texts';
import { defaultLayout } from '@vylo/home/public/default-layout';
import type { LayoutConfig, LayoutRequest } from '@vylo/home/public/layout-config';
import { LayoutActions, isSameLayout, selectData, selectLoading } from '@vylo/home/public/layout.store';
import {
  SharedAuthActions,
  selectAccountId,
  selectIsLoggedIn,
  selectIsPreviewUser,
} from '@vylo/identity/public/shared-auth.store';
import { InsuranceModelActions } from '@vylo/onboarding/public/insurance-model.actions';
import { InsurerSelectActions } from '@vylo/onboarding/public/insurer-select.actions';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { selectHasInsurer, selectProfile } from '@vylo/profile/public/profile.selectors';
import { merge, of } from 'rxjs';
import {
  catchError,
  debounceTime,
  defaultIfEmpty,
  filter,
  ignoreElements,
  map,
  mergeMap,
  share,
  switchMap,
  takeUntil,
  tap,
} from 'rxjs/operators';
import { buildLayoutConfig } from './build-layout-config';
import { LayoutConfigService } from './layout-config.service';

/** Milliseconds. At the start, and when the profile changes, several reasons to fetch come at once. */
const QUIET_PERIOD = 20;

/** Milliseconds in which nothing has changed on home. */
const FRESH = 5000;

/** None while it is not known for whom the layout would be. */
const selectLayoutRequest = createSelector(
  selectProfile,
  selectAccountId,
  (profile, accountId): LayoutRequest | null => {
    const { basicInsurance, language, trackingGroupId = null } = profile ?? {};
    const insurerId = basicInsurance?.insurerId;
    return insurerId && language
      ? { insurerId, language, accountId: accountId ?? null, trackingGroupId }
      : null;
  },
);

/** The app is unlocked, and its user is logged in or a guest. */
const selectIsUserHere = createSelector(
  selectIsAwake,
  selectIsLoggedIn,
  selectIsPreviewUser,
  (isAwake, isLoggedIn, isPreview) => isAwake && (isLoggedIn || isPreview),
);

/** Keeps the layout up to date, and the last one on the device for the next start. */
@Injectable()
export class LayoutEffects {
  private readonly actions$ = inject(Actions);
  private readonly layouts = inject(LayoutConfigService);
  private readonly storage = inject(StorageService);
  private readonly store = inject(Store);
  private readonly hasInsurer = this.store.selectSignal(selectHasInsurer);
  private readonly request = this.store.selectSignal(selectLayoutRequest);
  private readonly held = this.store.selectSignal(selectData);
  private readonly isUserHere = this.store.selectSignal(selectIsUserHere);
  private readonly isWaitedFor = this.store.selectSignal(selectLoading);
  private readonly texts = injectTexts();
  private lastFetch: { request: LayoutRequest; at: number } | undefined;

  readonly setLayoutFromLocalStorageOnAppInit = createEffect(() =>
    this.actions$.pipe(
      ofType(appReady),
      switchMap(() => this.readStored()),
      filter((layout) => layout !== null),
      filter(({ askedFor }) => isEqual(askedFor, this.request())),
      // The server may have been quicker.
      filter(() => !this.held()?.askedFor),
      map((layoutConfig) => LayoutActions.loadLayoutSucceeded({ layoutConfig })),
    ),
  );

  readonly initialLayoutLoad$ = createEffect(() =>
    this.actions$.pipe(
      ofType(InsurerSelectActions.insurerSelected),
      map(() => LayoutActions.initialLayoutLoad()),
    ),
  );

  /** The choice could not be saved, so no other layout will come. */
  readonly endInitialLayoutLoad$ = createEffect(() =>
    this.actions$.pipe(
      ofType(InsurerSelectActions.insurerSelectedFailed),
      map(() => this.held() ?? defaultLayout(this.texts())),
      map((layoutConfig) => LayoutActions.loadLayoutSucceeded({ layoutConfig })),
    ),
  );

  readonly fetchRemoteLayout$ = createEffect(() => {
    const requests$ = this.actions$.pipe(
      ofType(
        LayoutActions.homePageEntered,
        LayoutActions.homePageRefreshed,
        LayoutActions.guidePageRefreshed,
        LayoutActions.doctorPageRefreshed,
        LayoutActions.dossierPageRefreshed,
        LayoutActions.selectBookingFlowPageEntered,
        LayoutActions.doctorConfirmationEntered,
        LayoutActions.contentMayHaveChanged,
        // The same insurer may be chosen once more, which is no change.
        InsurerSelectActions.insurerSelected,
        ProfileActions.insuranceChangeDetected,
        ProfileActions.languageChangeDetected,
        SharedAuthActions.userAuthenticated,
        InsuranceModelActions.saveInsuranceModelSucceeded,
      ),
      filter(({ type }) => type !== LayoutActions.homePageEntered.type || !this.isJustFetched()),
      debounceTime(QUIET_PERIOD),
      map(() => this.request()),
      share(),
    );
    const answers$ = requests$.pipe(
      // Before `switchMap`: when there is nobody to fetch for, a fetch that runs goes on.
      filter((request) => request !== null),
      tap((request) => (this.lastFetch = { request, at: Date.now() })),
      switchMap((request) =>
        this.layouts.fetchLayout(request).pipe(
          map((layout) => this.acceptAnswer(layout, request)),
          // A lost session ends the request without an answer.
          defaultIfEmpty(null),
          takeUntil(
            this.actions$.pipe(
              ofType(resetApp),
              tap(() => (this.lastFetch = undefined)),
            ),
          ),
        ),
      ),
    );
    return merge(answers$, requests$.pipe(filter((request) => request === null))).pipe(
      map((layout) => layout ?? this.layoutToEndRefresh()),
      filter((layout) => layout !== null),
      map((layoutConfig) => LayoutActions.loadLayoutSucceeded({ layoutConfig })),
    );
  });

  /** Meanwhile somebody may have moved an appointment, or a load have failed. The dossier follows the layout. */
  readonly loadAgain$ = createEffect(() =>
    injectReloads().pipe(
      // By then it is clear whether the return has ended the session.
      debounceTime(QUIET_PERIOD),
      filter(() => this.isUserHere() && !this.isJustFetched()),
      map(() => LayoutActions.contentMayHaveChanged()),
    ),
  );

  readonly loadDummyLayout = createEffect(() =>
    this.actions$.pipe(
      ofType(LayoutActions.homePageEntered),
      filter(() => !this.hasInsurer()),
      map(() => LayoutActions.loadLayoutSucceeded({ layoutConfig: defaultLayout(this.texts()) })),
    ),
  );

  /** A link or a reload may open another page first, and the device may hold no layout. */
  readonly loadLayoutWithoutHome$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        LayoutActions.guidePageEntered,
        LayoutActions.doctorPageEntered,
        LayoutActions.dossierPageEntered,
        LayoutActions.discoverPageEntered,
        LayoutActions.serviceStartEntered,
      ),
      filter(() => !this.held()),
      map(() =>
        this.hasInsurer()
          ? LayoutActions.contentMayHaveChanged()
          : LayoutActions.loadLayoutSucceeded({ layoutConfig: defaultLayout(this.texts()) }),
      ),
    ),
  );

  /** The card stays away until the next layout, also when the server did not hear of it. */
  readonly hideSpotlight = createEffect(() =>
    this.actions$.pipe(
      ofType(LayoutActions.spotlightCardHidden),
      tap(() => this.keep(this.held())),
      mergeMap(({ id, type }) =>
        this.layouts.hideSpotlight(id).pipe(
          ignoreElements(),
          catchError((error: unknown) => {
            logger.error(type, error);
            return of(notifyError({ message: this.texts().common.error.actionFailed }));
          }),
        ),
      ),
    ),
  );

  /** Nothing new will come: whoever pulled a tab down must not wait for ever. */
  private layoutToEndRefresh(): LayoutConfig | null {
    return this.isWaitedFor() ? (this.held() ?? defaultLayout(this.texts())) : null;
  }

  /** A login fetches the layout, and leads home right after. */
  private isJustFetched(): boolean {
    const { request, at = 0 } = this.lastFetch ?? {};
    // Somebody may have put the clock back since.
    return isEqual(request, this.request()) && Math.abs(Date.now() - at) < FRESH;
  }

  /** Without a connection home goes on reminding of appointments. */
  private acceptAnswer(layout: LayoutConfig, request: LayoutRequest): LayoutConfig {
    const held = this.held();
    if (layout.askedFor) {
      if (!isSameLayout(layout, held)) this.keep(layout);
      return layout;
    }
    this.lastFetch = undefined;
    return held && isEqual(held.askedFor, request) ? held : layout;
  }

  /** For the next start. */
  private keep(layout: LayoutConfig | null): void {
    if (layout?.askedFor) void this.storage.setSecureJSON(StorageKey.LAYOUT, layout);
  }

  /** An earlier version of the app may have stored it. What cannot be read counts as none. */
  private async readStored(): Promise<LayoutConfig | null> {
    try {
      const stored = (await this.storage.readSecureJSON(StorageKey.LAYOUT)) as LayoutConfig | null;
      return stored && buildLayoutConfig(stored);
    } catch (error) {
      logger.error('The stored layout cannot be read', error);
      return null;
    }
  }
}
