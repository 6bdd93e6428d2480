import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { go } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { type DossierItem, isDocument } from '@vylo/dossier/public/dossier-item';
import { selectIsUploading } from '@vylo/dossier/public/medical-document.store';
import { DossierSelectorComponent } from '@vylo/dossier/widgets/dossier-selector.component';
import { VaccinationConsultationActions } from '../../public/vaccination-consultation.actions';
import { selectDocuments } from '../../public/vaccination-consultation.store';
import { ConsultationPageComponent } from './consultation-page.component';

/** Takes vaccination cards out of the dossier, or into it. */
@Component({
  selector: 'vylo-vaccination-consultation-documents',
  imports: [ConsultationPageComponent, DossierSelectorComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let words = texts().vaccination.consultation.documents.selector;
    <vylo-consultation-page
      [heading]="texts().vaccination.consultation.steps.step2.title"
      defaultHref="/vaccination/consultation/step-two-start"
      [isIncomplete]="isUploading()"
      (next)="goOn()"
    >
      <vylo-dossier-selector
        [title]="texts().dossier.selector.title"
        [label]="words.label"
        [placeholder]="words.placeholder"
        [noSelectionTitle]="words.noSelection.title"
        [noSelectionNote]="words.noSelection.text"
        [selectableDossierItemTypes]="['UPLOADED_MEDICAL_DOCUMENT']"
        [selectableSizeTreshold]="6e6"
        [disabledItemsNotice]="words.disabledItemsNotice"
        [selectedItems]="documents()"
        (vyloChange)="keep($event)"
      />
    </vylo-consultation-page>
  `,
})
export class VaccinationDocumentsPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly documents = this.store.selectSignal(selectDocuments);
  protected readonly isUploading = this.store.selectSignal(selectIsUploading);

  /** At once: whoever goes back a step finds the documents again, new ones too. */
  protected keep(items: readonly DossierItem[]): void {
    this.store.dispatch(VaccinationConsultationActions.setDocuments({ documents: items.filter(isDocument) }));
  }

  protected goOn(): void {
    this.store.dispatch(go({ path: ['/vaccination/consultation/step-three-start'] }));
  }
}
