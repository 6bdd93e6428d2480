import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { CardTrackingDirective } from '@vylo/ui/directives/card-tracking.directive';
import { IconComponent, type IconName } from '@vylo/ui/icon/icon.component';

/** A large tile that leads into a feature. Bind the click or the router link on the element itself. */
@Component({
  selector: 'vylo-tile-button',
  imports: [IconComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <button type="button">
      @if (primaryIcon(); as icon) {
        <span class="label">{{ label() }}</span>
        <span class="icons">
          <vylo-icon [name]="icon" size="xxl" />
          @if (secondaryIcon(); as secondary) {
            <vylo-icon [name]="secondary" size="l" />
          }
        </span>
      } @else {
        <span class="label" [innerHTML]="label()"></span>
      }
    </button>
  `,
  styleUrl: './tile-button.component.scss',
  hostDirectives: [CardTrackingDirective],
  // The button inside takes the focus, not the router link's host.
  host: { '[attr.tabindex]': '-1' },
})
export class TileButtonComponent {
  readonly label = input.required<string>();
  readonly primaryIcon = input<IconName>();
  readonly secondaryIcon = input<IconName>();
}
