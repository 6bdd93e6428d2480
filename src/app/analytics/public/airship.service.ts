import { Injectable, inject } from '@angular/core';
import { PushClientService } from '@vylo/core/device/push-client.service';
import { logger } from '@vylo/core/logger/logger';
import type { Language } from '@vylo/core/texts/language';
import { getInsuranceId, getInsurerName } from '@vylo/onboarding/public/insurer-lookup';
import type { UserProfile } from '@vylo/onboarding/public/user-profile';

/** What the push service knows about a user, to address messages. */
type PushAttributes = Record<string, string | number | Date | null | undefined>;

/** The one door to the push service. Where there is none, nothing happens. */
@Injectable({ providedIn: 'root' })
export class AirshipService {
  private readonly client = inject(PushClientService).client;

  /** Binds this device to the user. */
  async identify(userId: string): Promise<void> {
    try {
      await this.client?.identify({ namedUser: userId });
    } catch (error) {
      logger.error('airship could not set named user', error);
    }
  }

  async reset(): Promise<void> {
    try {
      await this.client?.resetContact();
    } catch (error) {
      logger.error('failed to reset airship named user', error);
    }
  }

  getAttributesFromProfile(profile: UserProfile): PushAttributes {
    const { basicInsurance, birthdate } = profile;
    return {
      registered: profile.email ? 'yes' : 'no',
      hasInsuranceModel: basicInsurance?.modelId ? 'yes' : 'no',
      gender: profile.gender,
      language: profile.language,
      trackingGroupId: profile.trackingGroupId,
      first_name: profile.firstName,
      last_name: profile.lastName,
      birthdate: birthdate ? new Date(birthdate) : undefined,
      insuranceId: getInsuranceId(basicInsurance?.insurerId),
      insuranceName: getInsurerName(basicInsurance?.insurerId),
    };
  }

  /** Only for somebody whom the push service knows by name already. */
  async setProfileAttributes(attributes: PushAttributes): Promise<void> {
    const known = Object.entries(attributes).filter((entry): entry is [string, string | number | Date] =>
      Boolean(entry[1]),
    );
    if (!this.client || known.length === 0) return;
    try {
      const { namedUser } = await this.client.getNamedUser();
      if (namedUser) await this.client.setAttributes({ attributes: Object.fromEntries(known) });
    } catch (error) {
      logger.error(`airship could not set attributes ${known.map(([name]) => name).join()}`, error);
    }
  }

  async updateLocale(language: Language): Promise<void> {
    try {
      await this.client?.setLocale({ locale: language });
    } catch (error) {
      logger.error('failed to set locale override', error);
    }
  }
}
