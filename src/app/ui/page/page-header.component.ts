import { ChangeDetectionStrategy, Component, booleanAttribute, input } from '@angular/core';
import { IconComponent, type IconName } from '@vylo/ui/icon/icon.component';
import { LoadingIconComponent } from './loading-icon.component';

/** The head of start, result and status pages: a band with the page's picture, and the title under it. */
@Component({
  selector: 'vylo-page-header',
  imports: [IconComponent, LoadingIconComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './page-header.component.html',
  styleUrl: './page-header.component.scss',
})
export class PageHeaderComponent {
  readonly icon = input<IconName>();
  readonly title = input<string>();
  readonly bigTitle = input(false, { transform: booleanAttribute });
  readonly loading = input(false, { transform: booleanAttribute });
  /** Seconds. */
  readonly loadingDuration = input(20);
  readonly familyCare = input(false, { transform: booleanAttribute });
}
