import { ChangeDetectionStrategy, Component, computed, input, signal } from '@angular/core';
import { logger } from '@vylo/core/logger/logger';
import type { IconName } from '../../../generated/icon-name';

export type { IconName };
export type IconSize = 'xs' | 's' | 'm' | 'l' | 'xl' | 'xxl' | 'xxxl' | '5xl';

const fileName = (name: IconName): string => name.replace(/^vylo-|-[sl]$/g, '');

/** For controls of the kit that draw icons themselves. */
export const iconAddress = (name: IconName): string => `/assets/icons/${fileName(name)}.svg`;

/** All in one piece, which comes while the program starts. */
const drawings = signal<Partial<Record<string, string>>>({});
import('../../../generated/icon-drawings')
  .then((all) => drawings.set(all.drawings))
  .catch((error: unknown) => logger.error('The icons cannot be fetched', error));

/** An icon of the app's own set in the colour of the text around it. Decoration only: the control that holds it has the name. */
@Component({
  selector: 'vylo-icon',
  template: '<svg viewBox="0 0 24 24"><path [attr.d]="drawing()" /></svg>',
  changeDetection: ChangeDetectionStrategy.OnPush,
  styleUrl: './icon.component.scss',
  host: {
    'aria-hidden': 'true',
    '[class]': '"-icon-" + size()',
  },
})
export class IconComponent {
  readonly name = input.required<IconName>();
  readonly size = input<IconSize>('m');

  protected readonly drawing = computed(() => drawings()[fileName(this.name())]);
}
