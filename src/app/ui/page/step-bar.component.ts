import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';

const count = (length: number) => Array.from({ length: Math.max(0, length) }, (_, index) => index);

/** How far the user has come in a flow. */
@Component({
  selector: 'vylo-step-bar',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (step of passed(); track step) {
      <span class="-passed"></span>
    }
    @if (current() > 0) {
      <span class="-current"></span>
    }
    @for (step of remaining(); track step) {
      <span></span>
    }
  `,
  styles: `
    :host {
      display: flex;
      justify-content: center;
      gap: 4px;
    }

    span {
      flex: 0 1 24px;
      height: 4px;
      border-radius: 2px;
      background: var(--vylo-color-neutral-60);
    }

    .-passed,
    .-current {
      background: var(--vylo-color-primary);
    }

    .-passed {
      opacity: 0.5;
    }
  `,
  host: { role: 'img', '[attr.aria-label]': 'label()' },
})
export class StepBarComponent {
  private readonly texts = injectTexts();

  readonly numberOfSteps = input(0);
  readonly currentStep = input(0);

  protected readonly steps = computed(() => Math.max(0, this.numberOfSteps()));
  protected readonly current = computed(() => Math.min(Math.max(0, this.currentStep()), this.steps()));
  protected readonly passed = computed(() => count(this.current() - 1));
  protected readonly label = computed(() =>
    fillPlaceholders(this.texts().common.components.stepBar.label, {
      step: this.current(),
      steps: this.steps(),
    }),
  );
  protected readonly remaining = computed(() => count(this.steps() - this.current()));
}
