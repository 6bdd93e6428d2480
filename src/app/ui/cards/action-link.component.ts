import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { IconComponent, type IconName } from '@vylo/ui/icon/icon.component';

/** An icon and a link: an address to open, a number to call. */
@Component({
  selector: 'vylo-action-link',
  imports: [IconComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (href()) {
      <a [href]="href()" (click)="linkClicked.emit()">
        <vylo-icon [name]="icon()" /><span>{{ linkText() }}</span>
      </a>
    } @else {
      <button type="button" (click)="linkClicked.emit()">
        <vylo-icon [name]="icon()" /><span>{{ linkText() }}</span>
      </button>
    }
  `,
  styles: `
    :host {
      display: block;
    }

    a,
    button {
      display: inline-flex;
      align-items: center;
      gap: var(--vylo-space-s);
      min-height: var(--vylo-target-size);
      color: var(--vylo-color-primary);
      font: var(--vylo-text-body);
      text-decoration: none;
    }

    span {
      min-width: 0;
      overflow-wrap: anywhere;
      text-decoration: underline;
      text-underline-offset: 3px;
    }
  `,
})
export class ActionLinkComponent {
  readonly linkText = input.required<string>();
  readonly icon = input.required<IconName>();
  readonly href = input<string>();

  readonly linkClicked = output();
}
