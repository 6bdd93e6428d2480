import { Injectable, inject } from '@angular/core';
import { PushClientService } from '@vylo/core/device/push-client.service';
import { logger } from '@vylo/core/logger/logger';
import type { Language } from '@vylo/core/texts/language';

/** The one door to the push service. Where there is none, nothing happens. */
@Injectable({ providedIn: 'root' })
export class AirshipService {
  private readonly client = inject(PushClientService).client;

  async updateLocale(language: Language): Promise<void> {
    try {
      await this.client?.setLocale({ locale: language });
    } catch (error) {
      logger.error('failed to set locale override', error);
    }
  }
}
