import { Directive, ElementRef, inject } from '@angular/core';
import { AppUpdateService } from '@vylo/core/device/app-update.service';
import { openOutside } from '@vylo/core/device/open-outside';
import { PLATFORM } from '@vylo/core/device/platform';
import { logger } from '@vylo/core/logger/logger';
import { environment } from '@vylo/core/settings/environment';

/** A tap on the host brings the newest version: in place where the phone can, else from the store. */
@Directive({ selector: '[vyloAppStoreLink]' })
export class AppStoreLinkDirective {
  private readonly platform = inject(PLATFORM);
  private readonly update = inject(AppUpdateService);

  constructor() {
    // Before the host, which keeps its clicks to itself.
    inject<ElementRef<HTMLElement>>(ElementRef).nativeElement.addEventListener(
      'click',
      () => void this.loadUpdate(),
      { capture: true },
    );
  }

  private async loadUpdate(): Promise<void> {
    logger.info('force update modal shown');
    // Elsewhere nothing may come between the tap and the new window, or it is blocked.
    if (this.platform === 'android' && (await this.update.updateInPlace())) return;
    logger.info(`force update modal shown: open ${this.platform === 'android' ? 'play' : 'app'} store`);
    openOutside(environment.storePages[this.platform]);
  }
}
