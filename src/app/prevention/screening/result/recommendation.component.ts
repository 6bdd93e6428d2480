import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { injectTexts } from '@vylo/core/texts/texts';
import { AccordionComponent } from '@vylo/ui/lists/accordion.component';
import type { PreventionResultRow } from '../../public/prevention-assessment';
import { screeningTexts } from './screening-texts';

/** One screening: what is done, for whom, and what speaks for and against it. */
@Component({
  selector: 'vylo-prevention-result-recommended',
  imports: [AccordionComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-accordion
      titleIcon="vylo-feature-preventive-care"
      trackingLabel="recommendation_item"
      [id]="result().recommendation + '_' + result().type"
      [title]="content().title"
    >
      <div class="rich-text">
        <p [innerHTML]="content().recommendation"></p>
        @for (section of content().sections; track section.name) {
          <h3>{{ texts().prevention.result.title[section.name] }}</h3>
          <p [innerHTML]="section.text"></p>
        }
      </div>
    </vylo-accordion>
  `,
  host: { class: 'stack' },
})
export class PreventionRecommendationComponent {
  protected readonly texts = injectTexts();

  readonly result = input.required<PreventionResultRow>();

  protected readonly content = computed(() => screeningTexts(this.result(), this.texts()));
}
