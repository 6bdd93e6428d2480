import { ChangeDetectionStrategy, Component, input } from '@angular/core';

/** A small counter or mark beside an icon. */
@Component({
  selector: 'vylo-badge',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `{{ label() || '' }}`,
  styles: `
    :host {
      display: inline-block;
      min-width: var(--vylo-radius, 1rem);
      height: var(--vylo-radius, 1rem);
      padding: 0 0.25rem;
      border-radius: var(--vylo-border-radius-round);
      background: var(--vylo-color-danger);
      color: var(--vylo-color-white);
      font: 600 0.6875rem / var(--vylo-radius, 1rem) var(--vylo-font-family);
      text-align: center;
      vertical-align: top;
    }
  `,
})
export class BadgeComponent {
  readonly label = input<string | number>();
}
