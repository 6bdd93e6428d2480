import { importProvidersFrom } from '@angular/core';
import { type Action, StoreModule } from '@ngrx/store';
import type { DossierItem } from '@vylo/dossier/public/dossier-item';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { setUpApp } from '../../../testing/app';
import { dossierItem } from '../../../testing/dossier';
import { practice } from '../../../testing/health-providers';
import { calculateRemainingAttachmentMb } from './attachment-size';
import type { MedicalMessageRequest } from './medical-message';
import { MedicalMessageActions } from './medical-message.actions';
import { medicalMessageFeature, selectMedicalMessageState } from './medical-message.store';

function setUp() {
  const { store } = setUpApp([importProvidersFrom(StoreModule.forFeature(medicalMessageFeature))]);
  return (...actions: Action[]) => {
    for (const action of actions) store.dispatch(action);
    return store.selectSignal(selectMedicalMessageState)();
  };
}
describe('a message to a practice', () => {
  it('can be sent again after the session was lost on the way', () => {
    const state = setUp()(
      MedicalMessageActions.activateMedicalMessageClicked({ providerId: 'see' }),
      MedicalMessageActions.sendMedicalMessageClicked({ medicalMessage: {} as MedicalMessageRequest }),
      SharedAuthActions.unknownOrInvalidRefreshTokenDetected(),
    );
    expect([state.sendingStatus.loading, state.activationStatus.loading]).toEqual([false, false]);
  });

  it('knows that its practice has just been activated', () => {
    const state = setUp()(
      MedicalMessageActions.providerForActivationSelected({ provider: practice('see'), originCompose: true }),
      MedicalMessageActions.activateMedicalMessageSucceeded({ providerId: 'see' }),
    );
    expect(state.selectedProvider?.organization.medicalMessageActive).toBe(true);
  });

  it('does not take another practice for the one that was activated', () => {
    const state = setUp()(
      MedicalMessageActions.providerForActivationSelected({
        provider: practice('berg'),
        originCompose: true,
      }),
      MedicalMessageActions.activateMedicalMessageSucceeded({ providerId: 'see' }),
    );
    expect(state.selectedProvider?.organization.medicalMessageActive).toBeFalsy();
  });
});

const weighing = (...sizes: number[]) =>
  sizes.map((mb) => dossierItem('UPLOADED_MEDICAL_DOCUMENT', { size: mb * 1_000_000 }));
it.each([
  ['nothing', [], '10.0'],
  ['all of it', weighing(3.2, 6.8), '0.0'],
  ['too much', [...weighing(3.2, 6.8), dossierItem('ASSESSMENT')], '-0.1'],
  ['a hundred assessments', Array<DossierItem>(100).fill(dossierItem('ASSESSMENT')), '0.0'],
])('the budget after %s', (_case, attachments, left) => {
  expect(calculateRemainingAttachmentMb(attachments)).toBe(left);
});
