import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { setUpApp } from '../../../testing/app';
import { AllowNotificationsActions } from './allow-notifications.actions';
import { selectRecoFlowEyeCatcher } from './reco-flow.store';

it.each`
  who        | insurance                              | isVerified | isConfirmed | eyeCatcher
  ${'guest'} | ${null}                                | ${false}   | ${false}    | ${undefined}
  ${'guest'} | ${{ insurerId: '8' }}                  | ${false}   | ${false}    | ${'REGISTER'}
  ${'user'}  | ${{ insurerId: '8' }}                  | ${false}   | ${false}    | ${'CONFIRM_EMAIL'}
  ${'user'}  | ${{ insurerId: '8' }}                  | ${true}    | ${false}    | ${'LOAD_INSURANCE_DETAIL'}
  ${'user'}  | ${{ insurerId: '8', customerId: '1' }} | ${true}    | ${false}    | ${'ALLOW_NOTIFICATIONS'}
  ${'user'}  | ${{ insurerId: '1562' }}               | ${true}    | ${false}    | ${'ALLOW_NOTIFICATIONS'}
  ${'user'}  | ${{ insurerId: '1562' }}               | ${true}    | ${true}     | ${undefined}
  ${'asked'} | ${{ insurerId: '1562' }}               | ${true}    | ${false}    | ${undefined}
`(
  'a $who with $insurance is invited to $eyeCatcher',
  ({ who, insurance, isVerified, isConfirmed, eyeCatcher }) => {
    const isPreviewMode = who === 'guest';
    const { store } = setUpApp([], {
      isPreviewMode,
      // In a browser there are only e-mails to ask for.
      cachedUserData: {
        language: 'de',
        basicInsurance: insurance,
        acceptEmails: who === 'asked' || undefined,
      },
    });
    const idTokenClaims = isPreviewMode ? null : { email_verified: isVerified };
    store.dispatch(
      SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState: { idTokenClaims, user: null } }),
    );
    if (isConfirmed) {
      const consent = { pushPermissionAllowed: false, emailsAllowed: false };
      store.dispatch(AllowNotificationsActions.allowNotificationSettingsConfirmed(consent));
    }
    expect(store.selectSignal(selectRecoFlowEyeCatcher)()).toBe(eyeCatcher);
  },
);
