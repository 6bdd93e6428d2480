import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom, inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ModalService } from '@vylo/core/modals/modal.service';
import { environment } from '@vylo/core/settings/environment';
import { DossierStoreModule } from '@vylo/dossier/public/dossier-store.module';
import { PersonalLabelActions } from '@vylo/dossier/public/personal-label.actions';
import type { UploadFlow } from '@vylo/dossier/public/upload-flow';
import { of } from 'rxjs';
import { TEXTS, setUpApp } from '../../../testing/app';
import { isDisabled } from '../../../testing/buttons';
import { dossierItem } from '../../../testing/dossier';
import { fieldByLabel, typeInto } from '../../../testing/fields';
import { MedicalDocumentComponent } from './medical-document.component';

const address = `${environment.apiUrl}medicalstorage/documents`;
const { back, save, retry, close, toDossier } = TEXTS.common.actions;
const { saveDocument, documentDetail } = { ...TEXTS.wallet, ...TEXTS.wallet.documents };
const { otherFile, error } = TEXTS.wallet.uploadDocumentResult;
const knee = { id: 'knee', name: 'Knie', color: '#349d57' };

describe('the form of a document', () => {
  const dismissSilently = vi.fn();
  const openForResult = vi.fn(() => of({}));

  async function open(inputs: Record<string, unknown>) {
    const { store } = setUpApp([
      importProvidersFrom(DossierStoreModule),
      { provide: ModalService, useValue: { dismissSilently, openForResult } },
    ]);
    const bindings = Object.entries(inputs).map(([name, value]) => inputBinding(name, () => value));
    const fixture = TestBed.createComponent(MedicalDocumentComponent, { bindings });
    await fixture.whenStable();
    const page = fixture.nativeElement as HTMLElement;
    const button = (name: string) =>
      [...page.querySelectorAll('button')].find(
        (each) => (each.ariaLabel ?? each.textContent.trim()) === name,
      );
    return {
      backend: TestBed.inject(HttpTestingController),
      button,
      fixture,
      name: fieldByLabel(page, saveDocument.fileName),
      page,
      store,
      tap: async (name: string) => {
        button(name)?.click();
        await fixture.whenStable();
      },
    };
  }

  const openNew = (flow: UploadFlow) => {
    const blob = new Blob(['%PDF'], { type: 'application/pdf' });
    return open({ flow, file: { blob, fileName: 'Befund.pdf', name: 'Befund.pdf' } });
  };

  beforeEach(() => dismissSilently.mockReset());

  it('keeps a new document until it is really stored', async () => {
    const { backend, button, fixture, name, store, tap } = await openNew({
      origin: 'DOSSIER',
      fileType: 'DOCUMENT',
    });
    typeInto(name, 'B');
    await fixture.whenStable();
    expect(isDisabled(button(save))).toBe(true);
    typeInto(name, 'Befund');
    store.dispatch(PersonalLabelActions.saveNewSucceeded({ personalLabel: knee }));
    await fixture.whenStable();

    await tap(save);
    backend.expectOne(address).flush(null, { status: 429, statusText: 'Too many' });
    await fixture.whenStable();
    expect([name.value, dismissSilently.mock.calls]).toEqual(['Befund', []]);

    await tap(save);
    const { request } = backend.expectOne(address);
    expect((request.body as FormData).get('name')).toBe('Befund');
  });

  it('sends the user to the dossier when the answer got lost, or stores it again if they say so', async () => {
    const { backend, button, fixture, page, tap } = await openNew({ origin: 'DOSSIER', fileType: 'SCAN' });
    await tap(save);
    backend.expectOne(address).error(new ProgressEvent('error'));
    await fixture.whenStable();
    expect(page.textContent).toContain(TEXTS.common.error.noAnswer);
    expect(page.textContent).toContain(TEXTS.common.appointments.lookInDossier);
    expect(button(toDossier)).toBeDefined();
    // Twice, before the screen has changed.
    button(retry)?.click();
    await tap(retry);
    backend.expectOne(address).flush({ id: 'new' });
    await fixture.whenStable();
    expect(dismissSilently).toHaveBeenCalledOnce();
    // While the form closes.
    await tap(save);
    backend.expectNone(address);
  });

  it('leads back to the form that wanted the document when the answer got lost', async () => {
    const flow: UploadFlow = { origin: 'MEDICAL_MESSAGE', fileType: 'SCAN', selectorId: 'attachments' };
    const { backend, fixture, tap } = await openNew(flow);
    await tap(save);
    backend.expectOne(address).error(new ProgressEvent('error'));
    await fixture.whenStable();
    await tap(back);
    const target = { routerLink: undefined };
    expect(dismissSilently).toHaveBeenCalledExactlyOnceWith('modal_upload_medical_document', target);
  });

  it('closes with the document in the dossier, under the day that the user writes', async () => {
    vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-05T03:00:00Z') });
    const { backend, fixture, tap } = await openNew({ origin: 'DOSSIER', fileType: 'DOCUMENT' });
    await tap(save);
    const upload = backend.expectOne(address);
    expect((upload.request.body as FormData).get('issued')).toBe('2026-03-04');
    upload.flush({ id: 'new' });
    await fixture.whenStable();
    const target = { routerLink: '/page/dossier' };
    expect(dismissSilently).toHaveBeenCalledExactlyOnceWith('modal_upload_medical_document', target);
  });

  it('tells on a page of its own what became of a vaccination record, and helps on', async () => {
    const { backend, button, fixture, page, tap } = await openNew({
      origin: 'MY_VACCINES',
      fileType: 'STRUCTURED',
      structuredType: 'VACCINATION_RECORD',
    });
    await tap(save);
    backend.expectOne(address).flush(null, { status: 429, statusText: 'Too many' });
    await fixture.whenStable();
    expect(page.textContent).toContain(error.default.title);
    await tap(retry);
    backend.expectOne(address).flush(null, { status: 400, statusText: 'Unreadable' });
    await fixture.whenStable();
    expect(page.textContent).toContain(error.vaccinationRecord.title);
    expect([button(retry), isDisabled(button(otherFile))]).toEqual([undefined, false]);
  });

  it('changes only the name of what others have sent, and keeps labels that could not be loaded', async () => {
    const item = dossierItem('RECEIVED_MEDICAL_DOCUMENT', {
      id: 'a',
      name: 'Bericht',
      issued: '2026-01-05',
      labels: [knee],
    });
    const { backend, button, fixture, name, page, tap } = await open({ dossierItem: item });
    expect(fieldByLabel(page, documentDetail.dateIssued).disabled).toBe(true);
    expect(isDisabled(button(save))).toBe(true);
    typeInto(name, 'Knie');
    await fixture.whenStable();
    await tap(save);
    expect(backend.expectOne(`${address}/a`).request.body).toEqual({ documentName: 'Knie' });
    expect(backend.expectOne(`${environment.apiUrl}content/dossier/a/labels`).request.body).toEqual([knee]);
  });

  it('stays open with what was changed until the server has it', async () => {
    const known = { issued: '2026-01-05', subjectName: 'Mia Frei' };
    const item = dossierItem('UPLOADED_MEDICAL_DOCUMENT', {
      id: 'a',
      name: 'Bericht',
      source: 'USER',
      ...known,
    });
    const { backend, button, fixture, name, tap } = await open({ dossierItem: item });
    const labels = `${environment.apiUrl}content/dossier/a/labels`;
    typeInto(name, 'Knie');
    await fixture.whenStable();
    await tap(save);
    backend.expectOne(labels).flush(null);
    const change = backend.expectOne(`${address}/a`);
    expect(change.request.body).toMatchObject({ documentName: 'Knie', ...known });
    change.flush(null, { status: 500, statusText: 'Broken' });
    await fixture.whenStable();
    expect([name.value, isDisabled(button(save)), dismissSilently.mock.calls]).toEqual(['Knie', false, []]);

    await tap(save);
    backend.expectOne(labels).flush(null);
    backend.expectOne(`${address}/a`).flush(null);
    await fixture.whenStable();
    expect(dismissSilently).toHaveBeenCalledOnce();
  });

  it.each([
    ['a new document', () => openNew({ origin: 'DOSSIER', fileType: 'DOCUMENT' })],
    ['labels', () => open({ dossierItem: dossierItem('UPLOADED_MEDICAL_DOCUMENT', { name: 'Bericht' }) })],
  ])('asks before it throws away %s', async (_name, openForm) => {
    openForResult.mockClear();
    const { fixture, store, tap } = await openForm();
    store.dispatch(PersonalLabelActions.saveNewSucceeded({ personalLabel: knee }));
    await fixture.whenStable();
    await tap(close);
    expect(openForResult).toHaveBeenCalledOnce();
    expect(dismissSilently).not.toHaveBeenCalled();
  });
});
