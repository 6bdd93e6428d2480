import { ChangeDetectionStrategy, Component, booleanAttribute, computed, input, output } from '@angular/core';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { IconComponent, type IconName } from '@vylo/ui/icon/icon.component';

export type NoticeType = 'info' | 'warning' | 'error' | 'success';

const ICONS: Record<NoticeType, IconName> = {
  info: 'vylo-essential-info',
  warning: 'vylo-essential-warning',
  error: 'vylo-essential-remove',
  success: 'vylo-essential-success',
};

/** A remark in the middle of a page. */
@Component({
  selector: 'vylo-notice',
  imports: [ButtonComponent, IconComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './notice.component.html',
  styleUrl: './notice.component.scss',
  host: { '[class]': "type() && '-' + type()" },
})
export class NoticeComponent {
  readonly type = input<NoticeType>();
  /** Markup. */
  readonly infoText = input<string>();
  readonly buttonText = input('');
  readonly linkText = input('');
  readonly buttonSpinner = input(false, { transform: booleanAttribute });
  readonly buttonDisabled = input(false, { transform: booleanAttribute });

  readonly btnClick = output();
  readonly lnkClick = output();

  protected readonly icon = computed(() => {
    const type = this.type();
    return type && ICONS[type];
  });
}
