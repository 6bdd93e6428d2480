import type { Provider } from '@angular/core';
import { environment } from '@vylo/core/settings/environment';
import { SnowPlowService } from './snow-plow.service';

/** For builds that track nobody. */
export class NoopSnowPlowService extends SnowPlowService {
  override optInTracking(): void {
    // Nothing to opt in to.
  }
  override optOutTracking(): void {
    // Nothing to opt out of.
  }
  override async trackEvent(): Promise<void> {
    // Nobody listens.
  }
}

export const snowPlowServiceProvider: Provider = {
  provide: SnowPlowService,
  useFactory: () => (environment.snowPlowEnabled ? new SnowPlowService() : new NoopSnowPlowService()),
};
