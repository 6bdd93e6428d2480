import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { environment } from '@vylo/core/settings/environment';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { TEXTS, loggedIn, setUpApp } from '../../../testing/app';
import { hearMessages } from '../../../testing/messages';
import { DossierStoreModule } from './dossier-store.module';
import { MedicalDocumentActions } from './medical-document.actions';
import { selectIsUploading, selectUploadOfSelector } from './medical-document.store';
import type { UploadFlow } from './upload-flow';

const address = `${environment.apiUrl}medicalstorage/documents`;
const dossier = `${environment.apiUrl}content/dossier`;
const label = { id: 'knee', name: 'Knie', color: '#349d57' };
const document = { name: 'Befund', contentType: 'application/pdf', labels: [label] };
const fromPicker: UploadFlow = { origin: 'DOSSIER_SELECTOR', selectorId: 'mine', fileType: 'SCAN' };

describe('a new document', () => {
  const notify = { notifyError: vi.fn(), notifySuccess: vi.fn() };

  function upload(flow: UploadFlow) {
    const { store } = setUpApp([importProvidersFrom(DossierStoreModule)]);
    hearMessages(notify);
    store.dispatch(loggedIn);
    const fileBlob = new Blob(['%PDF'], { type: 'application/pdf' });
    const send = () =>
      store.dispatch(MedicalDocumentActions.uploadMedicalDocument({ flow, document, fileBlob }));
    send();
    const backend = TestBed.inject(HttpTestingController);
    return { store, backend, send, request: backend.expectOne({ method: 'POST', url: address }) };
  }

  beforeEach(() => vi.resetAllMocks());

  it('is stored, with or without its labels, and only the picker that asked for it gets it', () => {
    const { store, backend, request } = upload(fromPicker);
    const next = { flow: fromPicker, document, fileBlob: new Blob(['%PDF']) };
    store.dispatch(MedicalDocumentActions.uploadMedicalDocument(next));
    const form = request.request.body as FormData;
    expect((form.get('file') as File).name).toBe('Befund.pdf');
    expect(store.selectSignal(selectIsUploading)()).toBe(true);

    request.flush({ id: 'new', size: 4, labels: [] });
    backend.expectOne(`${dossier}/new/labels`).flush(null, { status: 500, statusText: 'Broken' });
    expect(store.selectSignal(selectUploadOfSelector('mine'))()).toMatchObject({
      success: true,
      data: { id: 'new', name: 'Befund', labels: [] },
    });
    expect(store.selectSignal(selectUploadOfSelector('other'))()).toBeUndefined();
    expect(notify.notifySuccess).toHaveBeenCalledWith(TEXTS.wallet.saveDocument.documentUploaded);
  });

  const { exceededFileSize, rejectedFile, documentNotUploaded } = TEXTS.wallet.documents.errors;
  it.each<[UploadFlow['origin'], number, object | null, string | undefined]>([
    ['DOSSIER', 413, null, exceededFileSize],
    ['DOSSIER', 400, { message: 'Trying to store document with invalid content type: a/b' }, rejectedFile],
    ['DOSSIER', 429, null, documentNotUploaded],
    ['MEDICAL_MESSAGE', 429, null, documentNotUploaded],
    ['ALLERGY_PASS', 429, null, undefined],
    // The form says what is known.
    ['DOSSIER', 500, null, undefined],
  ])('from %s that is answered with %s says why it failed', (origin, status, body, message) => {
    const { request } = upload({ origin, fileType: 'DOCUMENT' });
    request.flush(body, { status, statusText: 'No' });
    expect(notify.notifyError.mock.calls.flat()).toEqual(message ? [`Befund – ${message}`] : []);
  });

  it('out of a message shows there, and needs no word of its own', () => {
    upload({ ...fromPicker, origin: 'MEDICAL_MESSAGE' }).request.flush({ id: 'new' });
    expect(notify.notifySuccess).not.toHaveBeenCalled();
  });

  it('is not named above the login page when the session ends before it is stored', () => {
    const { store, request } = upload(fromPicker);
    store.dispatch(SharedAuthActions.unknownOrInvalidAccessTokenDetected());
    request.flush(null, { status: 429, statusText: 'No' });
    expect(notify.notifyError).not.toHaveBeenCalled();
  });

  it('whose answer got lost is sent again: one like it in the dossier may be another', () => {
    const { backend, request, send } = upload(fromPicker);
    request.error(new ProgressEvent('timeout'));
    send();
    backend.expectOne({ method: 'POST', url: address });
  });

  it('that should hold vaccinations and does not is told from other files', () => {
    const flow = { origin: 'DOSSIER', fileType: 'STRUCTURED', structuredType: 'VACCINATION_RECORD' } as const;
    upload(flow).request.flush(null, { status: 400, statusText: 'No' });
    const { title } = TEXTS.wallet.uploadDocumentResult.error.vaccinationRecord;
    expect(notify.notifyError).toHaveBeenCalledWith(expect.stringContaining(title));
  });

  it('that somebody sent is renamed without touching what they said about it', () => {
    const { store, backend } = upload(fromPicker);
    const changes = { id: 'a/b', name: 'Neu', labels: [] };
    store.dispatch(MedicalDocumentActions.updateMedicalDocument({ changes }));
    const { request } = backend.expectOne({ method: 'PATCH', url: `${address}/a%2Fb` });
    expect(JSON.stringify(request.body)).toBe('{"documentName":"Neu"}');
  });
});
