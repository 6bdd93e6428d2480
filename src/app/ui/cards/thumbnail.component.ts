import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { IconComponent, type IconName } from '@vylo/ui/icon/icon.component';

/** The leading picture of cards and rows: an icon on a tile, an image, or a few characters. */
@Component({
  selector: 'vylo-thumbnail',
  imports: [IconComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (icon(); as icon) {
      <span class="tile"><vylo-icon [name]="icon" size="l" /></span>
    } @else if (src()) {
      <img [src]="src()" [alt]="alt() ?? ''" />
    }
    @if (text()) {
      <span class="tile -text">{{ text() }}</span>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex: none;
      gap: var(--vylo-space-s);
    }

    .tile {
      display: grid;
      place-items: center;
      width: min(2.75rem, 14vw);
      height: min(2.75rem, 14vw);
      border-radius: var(--vylo-border-radius-inner);
      background: var(--vylo-color-primary-tint);
      color: var(--vylo-color-primary);
    }

    .-text {
      width: 4rem;
      height: 4rem;
      font: var(--vylo-text-heading);
    }

    img {
      width: 4rem;
      max-height: 4rem;
      object-fit: contain;
      border-radius: var(--vylo-border-radius-inner);
    }

    /* Wide pictures of editors, of which only the middle counts in a list. */
    :host-context(.square-pictures) img {
      height: 4rem;
      object-fit: cover;
    }
  `,
})
export class ThumbnailComponent {
  readonly icon = input<IconName>();
  /** Shown when there is no icon. */
  readonly src = input<string>();
  readonly alt = input<string>();
  readonly text = input<string>();
}
