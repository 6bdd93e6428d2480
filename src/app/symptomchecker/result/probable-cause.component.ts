import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { injectTexts } from '@vylo/core/texts/texts';
import { RangeComponent } from '@vylo/ui/choices/range/range.component';
import { AccordionComponent } from '@vylo/ui/lists/accordion.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import type { ProbableCause } from '../public/assessment-detail';

/** What may be behind the complaints, and how likely it is. */
@Component({
  selector: 'vylo-symptomchecker-probable-cause',
  imports: [AccordionComponent, NoticeComponent, RangeComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let result = texts().symptomchecker.result;
    <h2>{{ result.messages.probableCause }}</h2>
    <vylo-notice type="warning" [infoText]="result.messages.disclaimerDiagnosis" />
    <vylo-accordion open trackingLabel="symptom_item" [title]="main().commonName">
      @if (main().commonDescription) {
        <p>{{ main().commonDescription }}</p>
      }
      <vylo-range displayOnly [rangeValue]="main().likelihood" [markers]="markers()" />
    </vylo-accordion>
    @if (others().length > 0) {
      <vylo-accordion [title]="result.messages.otherProbableCauses">
        @for (cause of others(); track $index) {
          <section class="stack">
            <h3>{{ cause.commonName }}</h3>
            @if (cause.commonDescription) {
              <p>{{ cause.commonDescription }}</p>
            }
            <vylo-range displayOnly [rangeValue]="cause.likelihood" [markers]="markers()" />
          </section>
        }
      </vylo-accordion>
    }
  `,
  styles: `
    section + section {
      padding-top: var(--vylo-space-m);
      border-top: 1px solid var(--vylo-color-neutral-60);
    }
  `,
  host: { class: 'stack' },
})
export class SymptomcheckerProbableCauseComponent {
  protected readonly texts = injectTexts();

  readonly main = input.required<ProbableCause>();
  readonly others = input.required<readonly ProbableCause[]>();

  protected readonly markers = computed(() => {
    const { improbable, probable } = this.texts().symptomchecker.result.likelihood;
    return [improbable, probable];
  });
}
