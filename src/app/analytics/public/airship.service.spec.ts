import { TestBed } from '@angular/core/testing';
import { PushClientService } from '@vylo/core/device/push-client.service';
import type { UserProfile } from '@vylo/profile/public/user-profile';
import { setUpApp } from '../../../testing/app';
import { AirshipService } from './airship.service';

const profile: UserProfile = {
  language: 'fr',
  firstName: 'Anna',
  birthdate: '1980-01-31',
  trackingGroupId: 0,
  basicInsurance: { insurerId: '32' },
};

describe('attributes of a push user', () => {
  function setUp(namedUser: string | null) {
    const client = {
      getNamedUser: () => Promise.resolve({ namedUser }),
      setAttributes: vi.fn(() => Promise.resolve()),
    };
    setUpApp([{ provide: PushClientService, useValue: { client } }]);
    return { client, airship: TestBed.inject(AirshipService) };
  }

  it('are sent as far as they are known', async () => {
    const { client, airship } = setUp('user-1');
    await airship.setProfileAttributes(airship.getAttributesFromProfile(profile));
    expect(client.setAttributes).toHaveBeenCalledExactlyOnceWith({
      attributes: {
        registered: 'no',
        hasInsuranceModel: 'no',
        language: 'fr',
        first_name: 'Anna',
        birthdate: new Date('1980-01-31'),
        insuranceId: '32',
        insuranceName: 'Aquilana',
      },
    });
  });

  it('are not sent for nobody', async () => {
    const { client, airship } = setUp(null);
    await airship.setProfileAttributes(airship.getAttributesFromProfile(profile));
    expect(client.setAttributes).not.toHaveBeenCalled();
  });
});
