import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import type { IconName } from '../../../generated/icon-name';

export type { IconName };
export type IconSize = 'xs' | 's' | 'm' | 'l' | 'xl' | 'xxl' | 'xxxl' | '5xl';

/** For controls of the kit that draw icons themselves. */
export const iconAddress = (name: IconName): string =>
  `/assets/icons/${name.replace(/^vylo-|-[sl]$/g, '')}.svg`;

/** An icon of the app's own set in the colour of the text around it. Decoration only: the control that holds it has the name. */
@Component({
  selector: 'vylo-icon',
  template: '',
  changeDetection: ChangeDetectionStrategy.OnPush,
  styleUrl: './icon.component.scss',
  host: {
    'aria-hidden': 'true',
    '[class]': '"-icon-" + size()',
    '[style.mask-image]': 'image()',
  },
})
export class IconComponent {
  readonly name = input.required<IconName>();
  readonly size = input<IconSize>('m');

  protected readonly image = computed(() => `url(${iconAddress(this.name())})`);
}
