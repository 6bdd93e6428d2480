import {
  ChangeDetectionStrategy,
  Component,
  type ElementRef,
  afterNextRender,
  booleanAttribute,
  computed,
  input,
  viewChild,
} from '@angular/core';
import { DateFormat } from '@vylo/core/dates/date-format';
import { formatDate } from '@vylo/core/dates/relative-date-utils';
import { goTo } from '@vylo/core/navigation/go-to';
import { PlaceholderPipe } from '@vylo/core/texts/placeholder.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { assessedPerson } from '@vylo/profile/public/person';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { LinkCardComponent } from '@vylo/ui/cards/link-card.component';
import { AccordionComponent } from '@vylo/ui/lists/accordion.component';
import { type PreventionAssessment, RISK_FACTORS, kindOf } from '../../public/prevention-assessment';
import { PreventionRecommendationComponent } from './recommendation.component';

const RECOMMENDATIONS = ['recommended', 'controversial'] as const;

/** Which screenings make sense for a person, and why. */
@Component({
  selector: 'vylo-prevention-result',
  imports: [
    AccordionComponent,
    ButtonComponent,
    CardComponent,
    LinkCardComponent,
    PlaceholderPipe,
    PreventionRecommendationComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './result.component.html',
  host: { class: 'stack' },
})
export class PreventionResultComponent {
  private readonly title = viewChild<ElementRef<HTMLElement>>('title');
  protected readonly texts = injectTexts();

  readonly assessment = input.required<PreventionAssessment>();
  /** Opened from the dossier: its page says whom it is about. */
  readonly isStored = input(false, { transform: booleanAttribute });

  protected readonly kind = computed(() => kindOf(this.assessment()));
  protected readonly subtitle = computed(() =>
    assessedPerson(this.assessment(), this.texts().prevention.result.recommendationFor),
  );
  /** Of the answers. What was asked just now has no date yet. */
  protected readonly date = computed(() => {
    const date = this.assessment().createDate ?? (this.isStored() ? undefined : Date.now());
    return date && formatDate(date, DateFormat.DISPLAY);
  });
  protected readonly riskFactors = computed(() =>
    this.kind() === 'specific' ? RISK_FACTORS.filter((factor) => this.assessment()[factor]) : [],
  );
  protected readonly groups = computed(() =>
    RECOMMENDATIONS.map((name) => ({
      name,
      rows: this.assessment().result?.filter(({ recommendation }) => recommendation === name) ?? [],
    })).filter(({ rows }) => rows.length > 0),
  );

  constructor() {
    // The answer that had the focus has just vanished.
    afterNextRender(() => {
      const title = this.title();
      if (title) goTo(title.nativeElement);
    });
  }
}
