import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ModalService } from '@vylo/core/modals/modal.service';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { MedicalDocumentActions } from '@vylo/dossier/public/medical-document.actions';
import type { UploadFlow } from '@vylo/dossier/public/upload-flow';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { Subject, of } from 'rxjs';
import { TEXTS, setUpApp } from '../../../testing/app';
import { DossierModule } from '../dossier.module';
import { CaptureError } from './capture-error';
import { DocumentCaptureService } from './document-capture.service';

const { errors } = TEXTS.wallet.documents;
const flow: UploadFlow = { origin: 'DOSSIER', fileType: 'DOCUMENT' };
const record: UploadFlow = {
  origin: 'MY_VACCINES',
  fileType: 'STRUCTURED',
  structuredType: 'VACCINATION_RECORD',
};
const file = { blob: new Blob(), name: 'Befund.pdf' };

describe('the way from a file to its form', () => {
  const capture = vi.fn();
  const notifyError = vi.fn();
  const openForResult = vi.fn();
  const opened = () => openForResult.mock.calls.map(([{ id }]) => id as string);

  function setUp() {
    const { store } = setUpApp([
      importProvidersFrom(DossierModule),
      { provide: DocumentCaptureService, useValue: { capture } },
      { provide: ModalService, useValue: { openForResult } },
      { provide: NotifyService, useValue: { notifyError } },
    ]);
    const auth0ClientState = { idTokenClaims: { email: 'a@b.ch' }, user: null };
    store.dispatch(SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState }));
    return store;
  }

  beforeEach(() => {
    vi.resetAllMocks();
    openForResult.mockReturnValue(of({ data: { upload: true } }));
  });

  it.each([
    ['the file cannot be taken', new CaptureError('EXCEEDED_FILE_SIZE'), errors.exceededFileSize],
    [
      'only a new start of the app helps',
      new TypeError('Failed to fetch dynamically imported module: https://vylo.example/picker-1.js'),
      TEXTS.common.error.reloadPage,
    ],
  ])('ends with a reason when %s', async (_what, error, reason) => {
    vi.spyOn(window, 'fetch').mockResolvedValue(new Response());
    capture.mockRejectedValue(error);
    setUp().dispatch(MedicalDocumentActions.fileTypeSelected({ flow }));
    await vi.waitFor(() => expect(notifyError).toHaveBeenCalledExactlyOnceWith(reason));
    expect(opened()).toEqual([]);
  });

  it('explains vaccination records first, but not at another try', async () => {
    capture.mockResolvedValue(file);
    const store = setUp();
    store.dispatch(MedicalDocumentActions.fileTypeSelected({ flow: record }));
    await vi.waitFor(() =>
      expect(opened()).toEqual(['modal_my_vaccines_upload_page', 'modal_upload_medical_document']),
    );
    store.dispatch(MedicalDocumentActions.retryUploadMedicalDocumentClicked({ flow: record }));
    await vi.waitFor(() => expect(opened().at(2)).toBe('modal_upload_medical_document'));
  });

  it('brings the form back with all that was in it when it was closed while it sent in vain', async () => {
    capture.mockResolvedValue(file);
    const store = setUp();
    const document = { name: 'Befund', contentType: 'application/pdf', labels: [] };
    openForResult.mockImplementationOnce(({ componentProps }: { componentProps: { flow: UploadFlow } }) => {
      const { uploadMedicalDocument } = MedicalDocumentActions;
      store.dispatch(uploadMedicalDocument({ flow: componentProps.flow, document, fileBlob: file.blob }));
      return of({});
    });
    store.dispatch(MedicalDocumentActions.fileTypeSelected({ flow }));
    const upload = await vi.waitFor(() =>
      TestBed.inject(HttpTestingController).expectOne({ method: 'POST' }),
    );
    const other = { flow: { ...flow }, document: { ...document, name: 'Rezept' } };
    store.dispatch(
      MedicalDocumentActions.uploadMedicalDocumentFailed({ ...other, errorCode: 'GENERIC_ERROR' }),
    );
    upload.flush(null, { status: 500, statusText: 'Broken' });
    expect(openForResult.mock.calls.map(([{ componentProps }]) => componentProps as object)).toMatchObject([
      { file, document: undefined },
      { file, document, errorCode: 'NO_ANSWER' },
    ]);
  });

  it('does not lead above the login page', () => {
    const camera = new Subject();
    capture.mockReturnValue(camera);
    const store = setUp();
    store.dispatch(MedicalDocumentActions.fileTypeSelected({ flow }));
    store.dispatch(SharedAuthActions.userSessionExpired());
    camera.next(file);
    expect(opened()).toEqual([]);
  });
});
