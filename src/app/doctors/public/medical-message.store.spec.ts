import { importProvidersFrom } from '@angular/core';
import { type Action, StoreModule } from '@ngrx/store';
import { MedicalDocumentActions } from '@vylo/dossier/public/medical-document.actions';
import type { UploadOrigin } from '@vylo/dossier/public/upload-flow';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { setUpApp } from '../../../testing/app';
import { practice } from '../../../testing/health-providers';
import { calculateRemainingAttachmentMb } from './attachment-size';
import type { MedicalMessageAttachment, MedicalMessageRequest } from './medical-message';
import { MedicalMessageActions } from './medical-message.actions';
import { medicalMessageFeature, selectMedicalMessageState } from './medical-message.store';

function setUp() {
  const { store } = setUpApp([importProvidersFrom(StoreModule.forFeature(medicalMessageFeature))]);
  return (...actions: Action[]) => {
    for (const action of actions) store.dispatch(action);
    return store.selectSignal(selectMedicalMessageState)();
  };
}
const uploaded = (origin: UploadOrigin, id: string) =>
  MedicalDocumentActions.uploadMedicalDocumentSucceeded({
    flow: { origin },
    document: { id, name: 'Bericht', size: 1_250_000 },
  } as Parameters<typeof MedicalDocumentActions.uploadMedicalDocumentSucceeded>[0]);

describe('a message to a practice', () => {
  it('takes along what was added to it, and nothing that was meant for another practice', () => {
    const after = setUp();
    const state = after(uploaded('DOSSIER', '1'), uploaded('MEDICAL_MESSAGE', '2'));
    expect(state.confirmedAttachments).toEqual([
      { id: '2', name: 'Bericht', type: 'UPLOADED_MEDICAL_DOCUMENT', sizeInMb: '1.3' },
    ]);
    const next = after(MedicalMessageActions.medicalMessageButtonClicked({ providerId: 'see' }));
    expect(next.confirmedAttachments).toEqual([]);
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
});

const weighing = (...sizes: string[]) => sizes.map((sizeInMb) => ({ sizeInMb }) as MedicalMessageAttachment);
it.each([
  ['nothing', [], '10.0'],
  ['all of it', weighing('10.0'), '0.0'],
  ['too much', weighing('5.0', '5.1'), '-0.1'],
  ['a hundred assessments', weighing(...Array<string>(100).fill('0.1')), '0.0'],
])('the budget after %s', (_case, attachments, left) => {
  expect(calculateRemainingAttachmentMb(attachments)).toBe(left);
});
