import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { goAsRoot, resetApp } from '@vylo/core/store/core.actions';
import { filter, tap } from 'rxjs/operators';
import { ActionSheetService } from './action-sheet.service';
import { ModalService } from './modal.service';

const LOGIN_PAGE = /^\/?auth\/login$/;

@Injectable()
export class ModalEffects {
  private readonly actions$ = inject(Actions);
  private readonly modals = inject(ModalService);
  private readonly sheets = inject(ActionSheetService);

  /** A lost session leads to the login page; nothing of it may stay open above. */
  readonly closeForSessionEnd$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(resetApp, goAsRoot),
        filter((action) => action.type === resetApp.type || LOGIN_PAGE.test(action.path.join('/'))),
        tap(() => {
          this.modals.closeForSessionEnd();
          this.sheets.closeForSessionEnd();
          document.querySelectorAll('ion-popover').forEach((menu) => void menu.dismiss());
        }),
      ),
    { dispatch: false },
  );
}
