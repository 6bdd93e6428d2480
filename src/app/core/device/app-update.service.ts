import { Injectable, inject } from '@angular/core';
import type { AppUpdateResult } from '@capawesome/capacitor-app-update';
import { logger } from '@vylo/core/logger/logger';
import { PLATFORM } from './platform';

/** The plugin's codes for an update that runs or that the user stopped; all others mean that it could not. */
const OK_OR_CANCELLED = [0, 1];

/** Android can renew an app without leaving it. */
@Injectable({ providedIn: 'root' })
export class AppUpdateService {
  private readonly isAndroid = inject(PLATFORM) === 'android';

  /** False when the app has to be renewed in its store. */
  async updateInPlace(): Promise<boolean> {
    if (!this.isAndroid) return false;
    try {
      const { AppUpdate, FlexibleUpdateInstallStatus } = await import('@capawesome/capacitor-app-update');
      const info = await AppUpdate.getAppUpdateInfo();
      if (info.immediateUpdateAllowed) return report('immediate', await AppUpdate.performImmediateUpdate());
      if (!info.flexibleUpdateAllowed) return false;
      // The update loads in the background and can be installed only once it is there.
      await AppUpdate.addListener('onFlexibleUpdateStateChange', ({ installStatus }) => {
        if (installStatus === FlexibleUpdateInstallStatus.DOWNLOADED) void AppUpdate.completeFlexibleUpdate();
      });
      return report('flexible', await AppUpdate.startFlexibleUpdate());
    } catch (error) {
      logger.error('In-app update failed', error);
      return false;
    }
  }
}

function report(kind: 'immediate' | 'flexible', result: AppUpdateResult): boolean {
  logger.info(`force update modal shown: ${kind} update completed`, result);
  return OK_OR_CANCELLED.includes(result.code);
}
