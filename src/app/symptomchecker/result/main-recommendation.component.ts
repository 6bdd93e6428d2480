import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { openOutside } from '@vylo/core/device/open-outside';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { HyperlinkPipe } from '@vylo/ui/rich-text/hyperlink.pipe';
import type { TriageOutcome } from './triage-outcome';

/** Where to go and how soon; the colour shows how urgent it is. */
@Component({
  selector: 'vylo-symptomchecker-main-recommendation',
  imports: [ButtonComponent, HyperlinkPipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <h2>{{ texts().title[outcome().title] }}</h2>
    <div class="stack">
      <p [innerHTML]="texts().lead[outcome().lead] | hyperlink"></p>
      @if (noTelmedProviderText(); as text) {
        <p>{{ text }}</p>
      }
      @if (isEmergency()) {
        <vylo-button
          type="danger-yes"
          icon="vylo-essential-phone"
          [buttonText]="texts().button.call144"
          (buttonClick)="call()"
        />
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
      overflow: hidden;
      border-radius: var(--vylo-border-radius);
      background: var(--vylo-color-white);
      box-shadow: var(--vylo-shadow);
    }

    h2 {
      padding: var(--vylo-space-m) var(--vylo-card-padding);
      background: var(--color);
      color: var(--vylo-color-white);
      font: var(--vylo-text-welcome);
    }

    .stack {
      padding: var(--vylo-card-padding);
    }

    /* The text comes as markup. */
    :host(.emergency) ::ng-deep a[href='tel:144'] {
      color: var(--color);
      font: var(--vylo-text-welcome);
    }
  `,
  host: { '[class.emergency]': 'isEmergency()', '[style.--color]': 'color()' },
})
export class SymptomcheckerMainRecommendationComponent {
  private readonly allTexts = injectTexts();

  readonly outcome = input.required<TriageOutcome>();
  /** What to do for want of somebody to call. */
  readonly noTelmedProviderText = input<string>();

  protected readonly texts = computed(() => this.allTexts().symptomchecker.result.recommendationTexts);
  protected readonly color = computed(() => `var(--vylo-color-symptomchecker-${this.outcome().urgency})`);
  protected readonly isEmergency = computed(() => this.outcome().group === 'emergency');

  protected call(): void {
    openOutside(this.texts().button.call144Href);
  }
}
