import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import type { DocumentItem } from '@vylo/dossier/public/dossier-item';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import { VaccinationConsultationActions } from '@vylo/prevention/public/vaccination-consultation.actions';
import { CardComponent } from '@vylo/ui/cards/card.component';

/** What the telemedicine centre gets to read before it calls about vaccinations. */
@Component({
  selector: 'vylo-consultation-documents',
  imports: [CardComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <h2>{{ texts().vaccination.consultation.appointment.yourDetails }}</h2>
    <p>{{ texts().vaccination.consultation.appointment.yourDetailsSubtitle }}</p>
    <vylo-card
      icon="vylo-dossier-my-document-s"
      [title]="texts().vaccination.consultation.appointment.pdfCard"
      (clickCard)="previewPdf()"
    />
    @for (document of documents(); track document.id) {
      <vylo-card
        [icon]="
          document.type === 'UPLOADED_MEDICAL_DOCUMENT'
            ? 'vylo-dossier-my-document-s'
            : 'vylo-dossier-medical-sp-s'
        "
        [title]="document.name"
        (clickCard)="open(document)"
      />
    }
  `,
  host: { class: 'stack' },
})
export class ConsultationDocumentsComponent {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();

  readonly documents = input.required<readonly DocumentItem[]>();

  protected previewPdf(): void {
    this.store.dispatch(VaccinationConsultationActions.generatePdf());
  }

  protected open(document: DocumentItem): void {
    this.store.dispatch(DossierActions.medicalDocumentItemClicked({ document }));
  }
}
