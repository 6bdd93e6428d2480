import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { PopoverController } from '@ionic/angular/popover-controller';
import { logger } from '@vylo/core/logger/logger';
import { IconComponent, type IconName } from '@vylo/ui/icon/icon.component';

export interface ContextMenuItem {
  /** Comes back as `actionId` when the popover closes. */
  actionId: string;
  icon: IconName;
  name: string;
  /** Destroys something. */
  danger?: boolean;
}

/** What a popover shows behind a menu button. */
@Component({
  selector: 'vylo-context-menu',
  imports: [IconComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (item of menuItems(); track item.actionId) {
      <button type="button" [class.-danger]="item.danger" (click)="choose(item)">
        <vylo-icon [name]="item.icon" />
        <span>{{ item.name }}</span>
      </button>
    }
  `,
  styleUrl: './context-menu.component.scss',
})
export class ContextMenuComponent {
  private readonly popovers = new PopoverController();

  readonly menuItems = input.required<readonly ContextMenuItem[]>();

  protected async choose({ actionId }: ContextMenuItem): Promise<void> {
    try {
      await this.popovers.dismiss({ actionId });
    } catch (error) {
      logger.error('Failed to dismiss popover', error);
    }
  }
}
