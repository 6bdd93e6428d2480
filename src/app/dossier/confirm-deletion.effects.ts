import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import type { DeletableItem } from '@vylo/dossier/public/dossier-item';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import { PersonalLabelActions } from '@vylo/dossier/public/personal-label.actions';
import { selectPersonalLabels } from '@vylo/dossier/public/personal-label.store';
import { injectEntryName } from '@vylo/dossier/widgets/entry-card';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import { exhaustMap, filter, map } from 'rxjs/operators';

/** Nothing leaves the dossier before the user has said so twice. */
@Injectable()
export class ConfirmDeletionEffects {
  private readonly actions$ = inject(Actions);
  private readonly modals = inject(ModalHelperService);
  private readonly texts = injectTexts();
  private readonly nameOf = injectEntryName();
  private readonly labels = inject(Store).selectSignal(selectPersonalLabels);

  readonly confirmDeleteItem$ = createEffect(() =>
    this.actions$.pipe(
      ofType(DossierActions.deleteItemClicked),
      exhaustMap(({ item }) =>
        this.ask(this.nameOf(item), ...this.questionAbout(item)).pipe(
          map(() => DossierActions.deleteItemConfirmed({ item })),
        ),
      ),
    ),
  );

  readonly confirmDeleteLabel$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PersonalLabelActions.deleteLabelClicked),
      exhaustMap(({ personalLabelId }) =>
        this.ask(
          this.labels().find(({ id }) => id === personalLabelId)?.name,
          this.texts().personalLabels.delete,
          this.texts().personalLabels.deleteHint,
        ).pipe(map(() => PersonalLabelActions.deleteLabelConfirmed({ personalLabelId }))),
      ),
    ),
  );

  private ask(what: string | undefined, title: string, lead: string) {
    const { delete: confirm, cancel } = this.texts().common.actions;
    return this.modals.ask({ title, what, lead, confirm, cancel, danger: true }).pipe(filter(Boolean));
  }

  private questionAbout({ type }: DeletableItem): [title: string, lead: string] {
    const { wallet, dossier, medicalMessage } = this.texts();
    const document = wallet.documents.delete;
    const assessment = wallet.assessments.delete;
    const questions: Record<DeletableItem['type'], [string, string]> = {
      UPLOADED_MEDICAL_DOCUMENT: [document.deleteDocument, document.questionDeleteDocument],
      RECEIVED_MEDICAL_DOCUMENT: [document.deleteDocument, document.questionDeleteDocument],
      STRUCTURED_DOCUMENT: [document.deleteDocument, document.questionDeleteDocument],
      ASSESSMENT: [assessment.deleteAssessment, assessment.questionDeleteAssessment],
      PREVENTION_ASSESSMENT: [assessment.deleteAssessment, assessment.questionDeleteAssessment],
      EDUCATION: [dossier.education.delete.deleteEntry, dossier.education.delete.questionDeleteEntry],
      MEDICAL_MESSAGE: [
        medicalMessage.delete.deleteMessageTitle,
        medicalMessage.delete.deleteMessageQuestion,
      ],
    };
    return questions[type];
  }
}
