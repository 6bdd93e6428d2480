import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { IconComponent, type IconName } from '@vylo/ui/icon/icon.component';

export type SkeletonLayout =
  'navigation' | 'list-item' | 'accordion-open' | 'accordion-closed' | 'top' | 'card' | 'filter-button';

/** Grey shapes where content is on its way. */
@Component({
  selector: 'vylo-skeleton',
  imports: [IconComponent, IonSkeletonText],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './skeleton.component.html',
  styleUrl: './skeleton.component.scss',
  host: { 'aria-hidden': 'true', '[class]': '"-" + layout()' },
})
export class SkeletonComponent {
  readonly layout = input.required<SkeletonLayout>();
  /** At the end of each card. */
  readonly icon = input<IconName>();
  readonly repeat = input<number>();

  protected readonly items = computed(() => {
    const count = this.layout() === 'accordion-open' ? 1 : (this.repeat() ?? 3);
    return Array.from({ length: count }, (_, index) => index);
  });
  protected readonly thinLines = [1, 2, 3, 4, 5, 6];
}
