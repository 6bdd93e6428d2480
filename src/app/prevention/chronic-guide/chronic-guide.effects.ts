import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action, Store } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { go, inAppBrowserOpen, notifyError } from '@vylo/core/store/core.actions';
import { parseInternalLink } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import {
  selectInsurer,
  selectIsChronicGuideShowCuratedContentPristine,
  selectIsUserKnown,
  selectLanguage,
  selectTrackingGroupId,
} from '@vylo/profile/public/profile.selectors';
import { of } from 'rxjs';
import { filter, first, map, switchMap } from 'rxjs/operators';
import type { ChronicGuideExperiment, ChronicGuideServiceEntry } from '../public/chronic-guide-page';
import { ChronicGuideActions } from '../public/chronic-guide.actions';
import { ChronicGuideService } from '../public/chronic-guide.service';
import { selectLoadedPageSlugs } from '../public/chronic-guide.store';

@Injectable()
export class ChronicGuideEffects {
  private readonly actions$ = inject(Actions);
  private readonly guide = inject(ChronicGuideService);
  private readonly store = inject(Store);
  private readonly texts = injectTexts();
  private readonly insurer = this.store.selectSignal(selectInsurer);
  private readonly isPristine = this.store.selectSignal(selectIsChronicGuideShowCuratedContentPristine);
  private readonly language = this.store.selectSignal(selectLanguage);
  private readonly loadedSlugs = this.store.selectSignal(selectLoadedPageSlugs);
  private readonly trackingGroupId = this.store.selectSignal(selectTrackingGroupId);

  readonly loadPages$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ChronicGuideActions.overviewPageEntered),
      // After a reload the profile, which says what is for the user, is still on its way.
      switchMap(() => this.store.select(selectIsUserKnown).pipe(first(Boolean))),
      switchMap(() =>
        this.guide.getChronicGuidePages(this.insurer(), this.trackingGroupId(), this.language() ?? 'de').pipe(
          map((chronicGuidePages) => ChronicGuideActions.loadPagesSucceeded({ chronicGuidePages })),
          mapErrorToFailure(ChronicGuideActions.loadPagesFailed),
        ),
      ),
    ),
  );

  readonly pageClicked$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ChronicGuideActions.diseasePageClicked),
      map(({ chronicGuidePage }) => go({ path: ['/chronic-guide', chronicGuidePage.slug] })),
    ),
  );

  readonly loadDetailPage$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ChronicGuideActions.detailPageEntered),
      switchMap(({ slug }) =>
        this.loadedSlugs().includes(slug)
          ? of(ChronicGuideActions.detailPageLoadNotNeeded({ slug }))
          : this.guide.getChronicGuidePage(slug, this.language() ?? 'de').pipe(
              map((chronicGuidePage) => ChronicGuideActions.detailPageLoadSucceeded({ chronicGuidePage })),
              mapErrorToFailure(ChronicGuideActions.detailPageLoadFailed),
            ),
      ),
    ),
  );

  readonly serviceClicked$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ChronicGuideActions.serviceClicked),
      map(({ service }) => this.follow(service, { obfuscateUrl: true })),
    ),
  );

  readonly experimentClicked$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ChronicGuideActions.experimentClicked),
      map(({ experiment }) => this.follow(experiment)),
    ),
  );

  /** Who has not chosen yet has now. */
  readonly disableCuratedContent$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ChronicGuideActions.educationCardDismissed),
      filter(() => this.isPristine()),
      map(() => chooseCuratedContent(false)),
    ),
  );

  readonly turnOnCuratedContent$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ChronicGuideActions.curatedContentTurnedOn),
      map(() => (this.isPristine() ? chooseCuratedContent(true) : go({ path: ['/auth/profile/settings'] }))),
    ),
  );

  private follow(
    item: ChronicGuideServiceEntry | ChronicGuideExperiment,
    options: { obfuscateUrl?: boolean } = {},
  ): Action {
    const { internalLink, externalLink } = item;
    if (internalLink && externalLink) {
      logger.warn('External and internal link defined. Prioritizing internal link', item);
    }
    if (internalLink) {
      const { baseUrl, queryParams } = parseInternalLink(internalLink);
      return go({ path: [baseUrl], query: queryParams });
    }
    if (externalLink) return inAppBrowserOpen({ url: externalLink, ...options });
    logger.warn('No link defined.', item);
    return notifyError({ message: this.texts().common.error.actionFailed });
  }
}

const chooseCuratedContent = (chronicGuideShowCuratedContent: boolean) =>
  ProfileActions.updatePersonalisation({
    personalisation: { chronicGuideShowCuratedContent },
    showToast: chronicGuideShowCuratedContent,
  });
