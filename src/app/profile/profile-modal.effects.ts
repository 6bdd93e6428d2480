import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { CmsLocale, GeneralContentKey } from '@vylo/core/content/cms';
import { ContentfulService } from '@vylo/core/content/contentful.service';
import { logger } from '@vylo/core/logger/logger';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { ModalService } from '@vylo/core/modals/modal.service';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { Language } from '@vylo/core/texts/language';
import { injectTexts } from '@vylo/core/texts/texts';
import { ProfileActions } from './public/profile.actions';
import { selectLanguage } from './public/profile.selectors';
import { AccessRequirementsService } from '@vylo/services/public/access-requirements.service';
import { ServiceRepoService } from '@vylo/services/public/service-repo.service';
import { VyloPlusActionType } from '@vylo/onboarding/public/upgrade-flow';
import { VyloPlusModalService } from '@vylo/onboarding/widgets/vylo-plus-modal.service';
import { EMPTY, type Observable, defer } from 'rxjs';
import { catchError, exhaustMap, map, switchMap, tap } from 'rxjs/operators';

const CHANGE_PASSWORD = 'modal_change_password';
const IMPRINT = 'modal_imprint';
const COMPLETE_PROFILE = 'Profile.complete';

/** What opens above the pages of the profile. */
@Injectable()
export class ProfileModalEffects {
  private readonly actions$ = inject(Actions);
  private readonly content = inject(ContentfulService);
  private readonly modals = inject(ModalService);
  private readonly notify = inject(NotifyService);
  private readonly requirements = inject(AccessRequirementsService);
  private readonly services = inject(ServiceRepoService);
  private readonly store = inject(Store);
  private readonly texts = injectTexts();
  private readonly upgradeFlow = inject(VyloPlusModalService);

  // The upgrade flow

  readonly openRegisterActionModal$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ProfileActions.createAccountClicked),
        exhaustMap(() => this.upgrade([VyloPlusActionType.REGISTER])),
      ),
    { dispatch: false },
  );

  readonly openVyloPlusModalOnCompleteProfileClicked$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ProfileActions.completeProfileClicked),
        exhaustMap(() => {
          const checks = this.services.getAccessChecks(COMPLETE_PROFILE);
          const missing = this.requirements.resolveRequiredActions(checks);
          return missing.length > 0 ? this.upgrade(missing, COMPLETE_PROFILE) : EMPTY;
        }),
      ),
    { dispatch: false },
  );

  // Language and password

  readonly openChangeLanguageModal$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ProfileActions.changeLanguageClicked),
        exhaustMap(() =>
          this.modals.openForResult({
            id: 'change_language',
            component: {
              load: () =>
                import('./account/change-language-modal.component').then(
                  (m) => m.ChangeLanguageModalComponent,
                ),
            },
            cssClass: 'bottom-sheet',
            backdropDismiss: true,
          }),
        ),
      ),
    { dispatch: false },
  );

  readonly openModalChangePassword$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ProfileActions.requestChangePassword),
        exhaustMap(() =>
          defer(() =>
            this.modals.open({
              id: CHANGE_PASSWORD,
              component: {
                load: () =>
                  import('./account/auth-change-password.component').then(
                    (m) => m.AuthChangePasswordComponent,
                  ),
              },
              cssClass: 'popup',
            }),
          ).pipe(
            catchError((error: unknown) => {
              logger.error(`Failed to open modal with id '${CHANGE_PASSWORD}'`, error);
              return EMPTY;
            }),
          ),
        ),
      ),
    { dispatch: false },
  );

  readonly closeModalChangePassword$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ProfileActions.closeModalChangePassword),
        tap(() => void this.modals.dismissSilently(CHANGE_PASSWORD)),
      ),
    { dispatch: false },
  );

  // Legal notice

  readonly openModalImpressum$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ProfileActions.openModalImpressum),
      exhaustMap(() =>
        defer(() =>
          this.modals.open({
            id: IMPRINT,
            component: {
              load: () => import('./account/impressum.component').then((m) => m.ImpressumComponent),
            },
            cssClass: 'bottom-sheet',
          }),
        ).pipe(
          map(() => ProfileActions.loadImpressum()),
          mapErrorToFailure(ProfileActions.loadImpressumFailed),
        ),
      ),
    ),
  );

  readonly closeModalImpressum$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ProfileActions.closeModalImpressum),
        tap(() => void this.modals.dismissSilently(IMPRINT)),
      ),
    { dispatch: false },
  );

  readonly loadImpressum$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ProfileActions.loadImpressum),
      concatLatestFrom(() => this.store.select(selectLanguage)),
      switchMap(([, language = Language.DE]) =>
        this.content.getGeneralContentByKey(GeneralContentKey.IMPRESSUM, CmsLocale[language]).pipe(
          map((impressum) => ProfileActions.loadImpressumSuccess({ impressum })),
          mapErrorToFailure(ProfileActions.loadImpressumFailed),
        ),
      ),
    ),
  );

  readonly loadImpressumFailed$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ProfileActions.loadImpressumFailed),
      tap(() => this.notify.notifyError(this.texts().common.error.requestFailed)),
      map(() => ProfileActions.closeModalImpressum()),
    ),
  );

  private upgrade(vyloPlusActions: VyloPlusActionType[], serviceFeature?: string): Observable<unknown> {
    return this.upgradeFlow.openVyloPlusModal({ vyloPlusActions, canDismiss: true, serviceFeature });
  }
}
