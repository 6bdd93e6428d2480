import { Injectable } from '@angular/core';
import { PopoverController } from '@ionic/angular/popover-controller';
import { ContextMenuComponent, type ContextMenuItem } from './context-menu.component';

/** Opens the menu behind a button. */
@Injectable({ providedIn: 'root' })
export class ContextMenuService {
  private readonly popovers = new PopoverController();

  /** The id of what was chosen; none when the menu was left. */
  async choose<Id extends string>(
    event: Event,
    menuItems: readonly (ContextMenuItem & { actionId: Id })[],
  ): Promise<Id | undefined> {
    const button = event.target instanceof Element ? event.target.closest('button') : null;
    const popover = await this.popovers.create({
      component: ContextMenuComponent,
      componentProps: { menuItems },
      event,
      arrow: false,
      // While it fades, what lies below takes the second of two quick taps.
      animated: false,
      htmlAttributes: { role: 'dialog', 'aria-label': button?.ariaLabel },
    });
    await popover.present();
    const { data } = await popover.onDidDismiss<{ actionId: Id }>();
    // What opens next gives the focus back to where it was.
    button?.focus();
    return data?.actionId;
  }
}
