import { ChangeDetectionStrategy, Component, input } from '@angular/core';

/** Says under a line who provides a service. */
@Component({
  selector: 'vylo-provided-by',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<h3 [innerHTML]="providedBy()"></h3>`,
  styles: `
    :host {
      display: block;
      margin: 1.5rem calc(-1 * var(--vylo-page-padding)) 1rem;
      padding: 1rem var(--vylo-page-padding) 0;
      border-top: 1px solid var(--vylo-color-neutral-60);
    }

    h3 {
      color: var(--vylo-color-neutral-80);
      font: var(--vylo-text-secondary);
      text-align: center;
    }
  `,
})
export class ProvidedByComponent {
  /** Markup. */
  readonly providedBy = input.required<string>();
}
