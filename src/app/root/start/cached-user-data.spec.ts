import { repairUserData } from './cached-user-data';

const complete = { language: 'fr' as const, trackingGroupId: 0, basicInsurance: { insurerId: '32' } };
const asked = { confirmed: '2022-01-01T00:00:00.000Z' };

describe('profile that the device keeps', () => {
  it.each([
    {
      what: 'a complete one stays, also in tracking group 0',
      stored: complete,
      userData: { ...complete, basicInsurance: { insurerId: '32', ...asked } },
      toStore: undefined,
    },
    {
      what: 'one of an earlier version brings its insurance along, in memory only',
      stored: { language: 'fr', trackingGroupId: 7, insuranceId: 32 },
      userData: { basicInsurance: { insurerId: '32', modelId: null, cardId: null, ...asked } },
      toStore: undefined,
    },
    {
      what: 'an insurer that was taken over is replaced for good',
      stored: { ...complete, basicInsurance: { insurerId: '1569', cardId: '8' } },
      userData: { basicInsurance: { insurerId: '8', cardId: '8', ...asked } },
      toStore: { ...complete, basicInsurance: { insurerId: '8', cardId: '8' } },
    },
    {
      what: 'only the language is added when only that is missing',
      stored: { trackingGroupId: 7, firstName: 'Anna', basicInsurance: { insurerId: '32' } },
      userData: { language: 'en', firstName: 'Anna' },
      toStore: {
        language: 'en',
        trackingGroupId: 7,
        firstName: 'Anna',
        basicInsurance: { insurerId: '32' },
      },
    },
  ])('$what', ({ stored, userData, toStore }) => {
    const repaired = repairUserData(stored);
    expect(repaired.userData).toMatchObject(userData);
    expect(repaired.toStore).toEqual(toStore);
  });

  it.each([null, undefined, 'damaged', 7, [], { language: 5, trackingGroupId: null }])(
    'starts anew instead of %j',
    (stored) => {
      const { userData, toStore } = repairUserData(stored);
      expect(userData.language).toBe('en');
      expect(userData.basicInsurance?.insurerId).toBeNull();
      expect(userData.trackingGroupId).toBeGreaterThanOrEqual(0);
      expect(userData.trackingGroupId).toBeLessThanOrEqual(100);
      expect(toStore).toMatchObject({ language: 'en', trackingGroupId: userData.trackingGroupId });
    },
  );
});
