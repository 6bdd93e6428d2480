import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { ModalService } from '@vylo/core/modals/modal.service';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import { PersonalLabelActions } from '@vylo/dossier/public/personal-label.actions';
import { exhaustMap, filter, map } from 'rxjs/operators';

/** Opens what lies above the dossier and above every page that shows entries of it. */
@Injectable()
export class DossierSheetsEffects {
  private readonly actions$ = inject(Actions);
  private readonly modals = inject(ModalService);

  readonly openDossierItemInfoModal$ = createEffect(() =>
    this.actions$.pipe(
      ofType(DossierActions.contextMenuInfoClicked),
      exhaustMap(({ infoData, button }) =>
        this.modals
          .openForResult<{ buttonClicked?: true }>({
            id: 'modal_dossier_item_info',
            component: {
              load: async () => (await import('./tab/dossier-item-info.component')).DossierItemInfoComponent,
            },
            componentProps: { infoData, buttonName: button?.name },
            cssClass: 'bottom-sheet',
          })
          .pipe(map(({ data }) => (data?.buttonClicked ? button?.action : undefined))),
      ),
      filter((action) => action !== undefined),
    ),
  );

  readonly openLabelModal$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(DossierActions.manageLabelClicked),
        exhaustMap(({ dossierItem }) =>
          this.modals.openForResult({
            id: 'modal_personal_labels',
            component: {
              load: async () => (await import('./labels/personal-labels.component')).PersonalLabelsComponent,
            },
            componentProps: { dossierItem },
            cssClass: 'bottom-sheet',
          }),
        ),
      ),
    { dispatch: false },
  );

  /** Also from within the sheet above. */
  readonly openManageModal$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(PersonalLabelActions.openManageLabelModalClicked),
        exhaustMap(() =>
          this.modals.open({
            id: 'modal_manage_labels',
            component: {
              load: async () =>
                (await import('./labels/manage-personal-labels.component')).ManagePersonalLabelsComponent,
            },
          }),
        ),
      ),
    { dispatch: false },
  );
}
