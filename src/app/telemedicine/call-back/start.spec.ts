import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { TEXTS, servicesOffered } from '../../../testing/app';
import { NUMBER, visitCallBacks } from '../../../testing/call-backs';

it.each([
  ['without a number', null, true],
  ['with a number', NUMBER, false],
])('%s the beginning says who has to call', async (_name, phoneNumber, isMissing) => {
  const { harness, page, settle, store } = await visitCallBacks();
  const userProfile = {
    userId: 'anna',
    language: 'de',
    basicInsurance: { insurerId: '1580' },
    phoneNumber,
  } as const;
  store.dispatch(ProfileActions.profileFromCacheLoaded({ userProfile }));
  store.dispatch(servicesOffered('TELEMEDICINE'));
  await harness.navigateByUrl('/telemedicine/start');
  await settle();
  expect(page().textContent.includes(TEXTS.telemedicine.book.phoneNumber.missing)).toBe(isMissing);
});
