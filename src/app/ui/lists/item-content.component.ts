import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { ThumbnailComponent } from '@vylo/ui/cards/thumbnail.component';
import { IconComponent, type IconName } from '@vylo/ui/icon/icon.component';

/** What a card says: picture, title, subtitle, description, and below them what the card projects. */
@Component({
  selector: 'vylo-item-content',
  imports: [IconComponent, ThumbnailComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './item-content.component.html',
  styleUrl: './item-content.component.scss',
})
export class ItemContentComponent {
  /** What follows the title has ids that begin with it: "-subtitle", "-text" and "-more". */
  readonly id = input.required<string>();
  readonly icon = input<IconName>();
  readonly title = input<string>();
  /** Markup. */
  readonly subtitle = input<string>();
  readonly titleIcon = input<IconName>();
  readonly subtitleIcon = input<IconName>();
  readonly description = input<string>();
  readonly detailIcon = input<IconName>();
  readonly externalImage = input<string>();
}
