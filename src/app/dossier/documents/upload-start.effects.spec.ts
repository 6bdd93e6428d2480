import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { Actions, ofType } from '@ngrx/effects';
import { routerNavigatedAction } from '@ngrx/router-store';
import type { Action } from '@ngrx/store';
import { ActionSheetService } from '@vylo/core/modals/action-sheet.service';
import { loadFeatureToggleSuccess } from '@vylo/core/store/core.actions';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import { MedicalDocumentActions } from '@vylo/dossier/public/medical-document.actions';
import type { UploadFlow } from '@vylo/dossier/public/upload-flow';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { VyloPlusModalService } from '@vylo/onboarding/widgets/vylo-plus-modal.service';
import { AllergiesActions } from '@vylo/prevention/public/allergies.actions';
import { NEVER, Subject, of } from 'rxjs';
import { TEXTS, servicesOffered, setUpApp } from '../../../testing/app';
import { DossierModule } from '../dossier.module';
import { DocumentCaptureService } from './document-capture.service';

const { upload } = TEXTS.wallet.documents;

describe('an upload', () => {
  const openForResult = vi.fn();
  const openVyloPlusModal = vi.fn();
  let flows: UploadFlow[];

  function setUp() {
    const { store } = setUpApp([
      importProvidersFrom(DossierModule),
      { provide: ActionSheetService, useValue: { openForResult } },
      { provide: VyloPlusModalService, useValue: { openVyloPlusModal } },
      { provide: DocumentCaptureService, useValue: { capture: () => NEVER } },
    ]);
    store.dispatch(servicesOffered('VACCINATION_RECORDS'));
    store.dispatch(loadFeatureToggleSuccess({ featureToggle: { myVaccinesUploadToggle: true } }));
    const navigate = vi.spyOn(TestBed.inject(Router), 'navigate').mockResolvedValue(true);
    flows = [];
    TestBed.inject(Actions)
      .pipe(ofType(MedicalDocumentActions.fileTypeSelected))
      .subscribe(({ flow }) => flows.push(flow));
    const open = (urlAfterRedirects: string) =>
      store.dispatch(routerNavigatedAction({ payload: { event: { urlAfterRedirects } } as never }));
    return { navigate, open, store };
  }

  beforeEach(() => {
    openForResult.mockReset().mockReturnValue(of({ data: { fileType: 'SCAN' } }));
    openVyloPlusModal.mockReset().mockReturnValue(of({}));
  });

  it.each<[UploadFlow['origin'], Action, boolean]>([
    ['DOSSIER', DossierActions.uploadButtonClicked(), true],
    [
      'MEDICAL_MESSAGE',
      DossierActions.documentSelectorUploadButtonClicked({ selectorId: 'a', origin: 'MEDICAL_MESSAGE' }),
      false,
    ],
    ['ALLERGY_PASS', AllergiesActions.uploadAllergyPassClicked(), false],
  ])('from %s asks where the document is', (origin, click, offersRecord) => {
    setUp().store.dispatch(click);
    expect(flows).toMatchObject([{ origin, fileType: 'SCAN' }]);
    const [{ buttons }] = openForResult.mock.lastCall as [{ buttons: { text: string }[] }];
    expect(buttons.some(({ text }) => text === upload.vaccinationRecord)).toBe(offersRecord);
  });

  it('asks once, however often the button is tapped', () => {
    openForResult.mockReturnValue(new Subject());
    const { store } = setUp();
    store.dispatch(DossierActions.uploadButtonClicked());
    store.dispatch(DossierActions.uploadButtonClicked());
    expect(openForResult).toHaveBeenCalledOnce();
  });

  it('begins by a link, which is forgotten', () => {
    const { navigate, open } = setUp();
    open('/page/dossier?filter=doctors');
    expect(navigate).not.toHaveBeenCalled();
    open('/page/dossier?upload=true');
    const queryParams = { upload: null, shareFileUrl: null };
    expect(navigate).toHaveBeenCalledWith([], expect.objectContaining({ queryParams }));
    expect(flows).toMatchObject([{ origin: 'DOSSIER' }]);
  });

  it.each([
    ['leaves for a login comes back to the shared file', true, { fileType: 'SHARE', fileShareUrl: 'a.pdf' }],
    ['wants no account loses it', false, { fileType: 'SCAN' }],
  ])('who %s', (_who, isAuthenticating, flow) => {
    openVyloPlusModal.mockReturnValue(of({ dismiss: true }));
    const { open, store } = setUp();
    if (isAuthenticating) store.dispatch(SharedAuthActions.startUserAuthentication({ mode: 'login' }));
    open('/page/dossier?shareFileUrl=a.pdf');
    expect(flows).toEqual([]);
    store.dispatch(DossierActions.uploadButtonClicked());
    expect(flows).toMatchObject([flow]);
  });
});
