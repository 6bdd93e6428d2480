import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { CmsLocale } from '@vylo/core/content/cms';
import type { TermsOfUseContent } from '@vylo/core/content/content.types';
import { ContentfulService } from '@vylo/core/content/contentful.service';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { ModalPriority } from '@vylo/core/modals/app-modal-options';
import { ModalService } from '@vylo/core/modals/modal.service';
import {
  allStoresReady,
  appResumedBeforeUnlock,
  go,
  goHomeOrToPendingRedirects,
  notifyError,
} from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import {
  LegalActions,
  LegalModalShowMode,
  hasDocuments,
  selectTermsOfUseData,
} from '@vylo/identity/public/legal.store';
import { LockScreenActions } from '@vylo/identity/public/lock-screen.store';
import { selectIsLoggedIn } from '@vylo/identity/public/shared-auth.store';
import { selectLanguage, selectProfile } from '@vylo/profile/public/profile.selectors';
import type { Observable } from 'rxjs';
import { concatMap, exhaustMap, filter, map, switchMap, throttleTime } from 'rxjs/operators';
import { isAcceptanceDue } from './terms-of-use.guard';

const PROMPT_ID = 'modal_terms_of_use';
const PROMPT_PAGE = /^\/legal\/terms-of-use/;

/** Milliseconds in which several unlocks count as one. */
const UNLOCK_PAUSE = 1000;

/** Keeps the terms at hand, shows them, and asks to accept new ones. */
@Injectable()
export class TermsOfUseEffects {
  private readonly actions$ = inject(Actions);
  private readonly content = inject(ContentfulService);
  private readonly modals = inject(ModalService);
  private readonly router = inject(Router);
  private readonly store = inject(Store);
  private readonly isLoggedIn = this.store.selectSignal(selectIsLoggedIn);
  private readonly language = this.store.selectSignal(selectLanguage);
  private readonly profile = this.store.selectSignal(selectProfile);
  private readonly terms = this.store.selectSignal(selectTermsOfUseData);
  private readonly texts = injectTexts();

  readonly loadTermsOfUseTrigger$ = createEffect(() =>
    this.actions$.pipe(
      ofType(allStoresReady, appResumedBeforeUnlock),
      map(() => LegalActions.loadTermsOfUse()),
    ),
  );

  readonly loadTermsOfUse$ = createEffect(() =>
    this.actions$.pipe(
      ofType(LegalActions.loadTermsOfUse),
      switchMap(() =>
        this.getTerms({ full: false }).pipe(
          map((terms) => LegalActions.loadTermsOfUseSuccess({ terms })),
          mapErrorToFailure(LegalActions.loadTermsOfUseFailed, 'info'),
        ),
      ),
    ),
  );

  readonly loadTermsOfUseWithContent$ = createEffect(() =>
    this.actions$.pipe(
      ofType(LegalActions.loadTermsOfUseWithContent),
      switchMap(() =>
        this.getTerms({ full: true }).pipe(
          map((terms) => {
            // Nobody can accept what cannot be read.
            if (!hasDocuments(terms)) throw new Error('A document of the terms is missing');
            return LegalActions.loadTermsOfUseWithContentSuccess({ terms });
          }),
          mapErrorToFailure(LegalActions.loadTermsOfUseWithContentFailed),
        ),
      ),
    ),
  );

  readonly notifyTermsOfUseFailed$ = createEffect(() =>
    this.actions$.pipe(
      ofType(LegalActions.loadTermsOfUseWithContentFailed),
      map(() => notifyError({ message: this.texts().common.error.requestFailed })),
    ),
  );

  /** Who accepted goes on, and so does who is asked but gets nothing to read. */
  readonly redirectAfterTermsAccepted$ = createEffect(() =>
    this.actions$.pipe(
      ofType(LegalActions.termsOfUsePageAccepted, LegalActions.loadTermsOfUseWithContentFailed),
      filter(({ type }) => type === LegalActions.termsOfUsePageAccepted.type || !hasDocuments(this.terms())),
      concatMap(() => this.leavePrompt()),
      filter(Boolean),
      map(() => goHomeOrToPendingRedirects()),
    ),
  );

  /** The prompt stays open through further unlocks, and opens once. */
  readonly checkTermsUpdated$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(LockScreenActions.appUnlocked),
        filter(() => this.isPromptDue()),
        throttleTime(UNLOCK_PAUSE),
        exhaustMap(() =>
          this.modals.openForResult({
            id: PROMPT_ID,
            component: { load: () => import('./legal-prompt.component').then((m) => m.LegalPromptComponent) },
            priority: ModalPriority.MEDIUM,
            card: true,
            canDismiss: (data?: { accepted?: boolean }) => Promise.resolve(data?.accepted === true),
          }),
        ),
      ),
    { dispatch: false },
  );

  readonly openLegalModal$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(LegalActions.openTermsOfUseModal),
        exhaustMap(({ showMode = LegalModalShowMode.TERMS_AND_CONDITIONS_AND_PRIVACY_POLICY }) =>
          this.modals.openForResult({
            id: 'modal_legal_info',
            component: { load: () => import('./legal-modal.component').then((m) => m.LegalModalComponent) },
            componentProps: { showMode },
            priority: ModalPriority.BLOCKER,
            card: true,
          }),
        ),
      ),
    { dispatch: false },
  );

  readonly openProfileHelpAndLegalInfo$ = createEffect(() =>
    this.actions$.pipe(
      ofType(LegalActions.openProfileHelpAndLegalInfo),
      map(() => go({ path: ['/auth/profile/legal'] })),
    ),
  );

  private getTerms({ full }: { full: boolean }): Observable<TermsOfUseContent> {
    return this.content.getTermsOfUse(full, CmsLocale[this.language() ?? 'de']);
  }

  /** Somebody who rather logs in again has no session when the lock screen goes. */
  private isPromptDue(): boolean {
    const [profile, terms] = [this.profile(), this.terms()];
    return this.isLoggedIn() && Boolean(profile && terms && isAcceptanceDue(profile, terms.version));
  }

  /** Whether the user has to be led on: who was asked in a window stays on the page below it. */
  private async leavePrompt(): Promise<boolean> {
    await this.modals.dismiss(PROMPT_ID, { accepted: true }).catch(() => undefined);
    return PROMPT_PAGE.test(this.router.url);
  }
}
