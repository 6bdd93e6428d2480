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

function setUp(messageDrafts: object | null = null) {
  const providers = [importProvidersFrom(StoreModule.forFeature(medicalMessageFeature))];
  const { store } = setUpApp(providers, { messageDrafts });
  return (...actions: Action[]) => {
    for (const action of actions) store.dispatch(action);
    return store.selectSignal(selectMedicalMessageState)();
  };
}
describe('a message to a practice', () => {
  it('takes nothing away from another to the same practice, nor from one that an older app has kept', () => {
    const write = (id: number, to: string, message: string) => {
      const draft = { provider: practice(to), subject: '', message, attachments: [] };
      return MedicalMessageActions.medicalMessageWritten({ id, draft });
    };
    const dispatch = setUp({ provider: practice('tal'), subject: '', message: 'Fieber', attachments: [] });
    const messages = (...actions: Action[]) => dispatch(...actions).drafts?.map(({ message }) => message);
    const written = [write(1, 'see', 'Blutdruck'), write(2, 'berg', 'Rezept'), write(2, 'see', 'Rezept')];
    expect(messages(...written)).toEqual(['Fieber', 'Blutdruck', 'Rezept']);
    const medicalMessage = { providerId: 'see' } as MedicalMessageRequest;
    expect(
      messages(
        MedicalMessageActions.sendMedicalMessageClicked({ medicalMessage }),
        MedicalMessageActions.sendMedicalMessageSucceeded({ providerId: 'see' }),
      ),
    ).toEqual(['Fieber', 'Blutdruck']);
  });

  it('has arrived while the next practice is being activated, which stays chosen', () => {
    const state = setUp()(
      MedicalMessageActions.sendMedicalMessageClicked({ medicalMessage: {} as MedicalMessageRequest }),
      MedicalMessageActions.providerForActivationSelected({
        provider: practice('berg'),
        originCompose: false,
      }),
      MedicalMessageActions.sendMedicalMessageSucceeded({ providerId: 'see' }),
    );
    expect(state.selectedProvider?.organization.id).toBe('berg');
  });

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
