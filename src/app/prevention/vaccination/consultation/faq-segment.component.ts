import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { injectTexts } from '@vylo/core/texts/texts';
import { AccordionComponent } from '@vylo/ui/lists/accordion.component';
import { HyperlinkPipe } from '@vylo/ui/rich-text/hyperlink.pipe';
import type { VaccinationConsultationIntent } from '../../public/vaccination-consultation';

const QUESTION_ABOUT = {
  VACCINATION_CHECK: 'whenVaccCheckRecommended',
  QUESTIONS_ABOUT_VACCINATION: 'vaccQuestionsWebsite',
  VACCINATION_FOR_TRAVELLING: 'travelVaccQuestionsWebsite',
  PRESCRIPTION_FOR_VACCINATION: 'whenVaccPrescriptionNeeded',
  OTHER: 'vaccQuestionsWebsite',
} as const satisfies Record<VaccinationConsultationIntent, string>;

/** Answers that may spare somebody the consultation. */
@Component({
  selector: 'vylo-vaccination-consultation-faq-segment',
  imports: [AccordionComponent, HyperlinkPipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <h2>{{ texts().vaccination.consultation.intent.FAQ.label }}</h2>
    @for (entry of entries(); track entry.question) {
      <vylo-accordion [title]="entry.question">
        <div class="rich-text" [innerHTML]="entry.text | hyperlink"></div>
      </vylo-accordion>
    }
  `,
  host: { class: 'stack' },
})
export class VaccinationFaqSegmentComponent {
  protected readonly texts = injectTexts();

  readonly intent = input.required<VaccinationConsultationIntent>();

  protected readonly entries = computed(() => {
    const { common, consultation } = this.texts().vaccination;
    const { FAQ } = consultation.intent;
    const { VACCINATION_COSTS, VACCINATION_QUESTIONS } = common.services;
    return [
      { ...FAQ[QUESTION_ABOUT[this.intent()]], article: VACCINATION_QUESTIONS.supportToolLink },
      { ...FAQ.vaccCostsCoveredByHealthInsurance, article: VACCINATION_COSTS.supportToolLink },
    ].map(({ question, text, article }) => ({
      question,
      text: `${text}<p><a href="${article}">${FAQ.furtherQuestions}</a></p>`,
    }));
  });
}
