import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { routerNavigatedAction } from '@ngrx/router-store';
import type { Action, Selector } from '@ngrx/store';
import { MediaService } from '@vylo/core/device/media.service';
import { logger } from '@vylo/core/logger/logger';
import { environment } from '@vylo/core/settings/environment';
import { defaultLayout } from '@vylo/home/public/default-layout';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { PharmacyAppointmentActions } from '@vylo/pharmacy/public/pharmacy-appointment.actions';
import { TelemedicineActions } from '@vylo/telemedicine/public/telemedicine.actions';
import { EMPTY } from 'rxjs';
import { TEXTS, setUpApp } from '../../../testing/app';
import { dossierItem } from '../../../testing/dossier';
import { hearMessages } from '../../../testing/messages';
import type { DossierItem } from './dossier-item';
import { DossierStoreModule } from './dossier-store.module';
import { DossierActions } from './dossier.actions';
import {
  selectById,
  selectDossierHasErrors,
  selectFilteredItems,
  selectIsLoading,
  selectItems,
  selectLeavingItemIds,
  selectLoading,
  selectTelmedAmountLimitReached,
  selectUnreadItems,
} from './dossier.selectors';
import { MedicalDocumentActions } from './medical-document.actions';
import { PersonalLabelActions } from './personal-label.actions';

const address = `${environment.apiUrl}content/dossier`;
const knee = { id: 'knee', name: 'Knie', color: '#349d57' };
const assessment = dossierItem('ASSESSMENT', { labels: [knee] });
const prevention = dossierItem('PREVENTION_ASSESSMENT');
const message = dossierItem('MEDICAL_MESSAGE', { dateTime: '2026-02-01T08:00:00.000Z', read: false });

describe('the dossier', () => {
  const notifyError = vi.fn();
  const previewContent = vi.fn(() => EMPTY);
  let backend: HttpTestingController;

  beforeEach(() => vi.useFakeTimers({ now: new Date('2026-02-02T08:00:00Z') }));
  afterEach(() => {
    vi.useRealTimers();
    notifyError.mockReset();
  });

  function setUp(isPreviewMode = false) {
    const { store } = setUpApp(
      [importProvidersFrom(DossierStoreModule), { provide: MediaService, useValue: { previewContent } }],
      { isPreviewMode },
    );
    hearMessages({ notifyError });
    backend = TestBed.inject(HttpTestingController);
    const auth0ClientState = { idTokenClaims: { email: 'a@b.ch' }, user: null };
    if (!isPreviewMode) store.dispatch(SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState }));
    const read = <Value>(selector: Selector<object, Value>) => store.selectSignal(selector)();
    return {
      read,
      ids: () => read(selectItems).map(({ id }) => id),
      dispatch: async (...actions: Action[]) => {
        actions.forEach((action) => store.dispatch(action));
        await vi.advanceTimersByTimeAsync(0);
      },
    };
  }

  const answer = (...items: DossierItem[]) =>
    backend.expectOne(address).flush({ items, notAllItemsLoaded: false });

  async function setUpWith(...items: DossierItem[]) {
    const app = setUp();
    await app.dispatch(LayoutActions.dossierPageEntered());
    answer(...items);
    return app;
  }

  it('shows what it knows, the newest first, and warns of the rest', async () => {
    const warn = vi.spyOn(logger, 'warn').mockReturnValue();
    const { ids, read } = await setUpWith(
      assessment,
      dossierItem('STRUCTURED_DOCUMENT'),
      { ...assessment, type: 'HOLOGRAM', id: 'unknown', read: false } as unknown as DossierItem,
      message,
      { ...assessment, id: 'unlabelled', labels: null } as unknown as DossierItem,
    );
    expect(ids()).toEqual([message.id, assessment.id, 'unlabelled']);
    expect(read(selectUnreadItems)).toEqual([message]);
    expect(read(selectById('unlabelled'))?.labels).toEqual([]);
    expect(warn).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('HOLOGRAM'));
  });

  it('is loaded once for a burst of reasons, and waits for a page after the layout', async () => {
    const { dispatch } = setUp();
    const layoutConfig = defaultLayout(TEXTS);
    await dispatch(LayoutActions.loadLayoutSucceeded({ layoutConfig }));
    backend.expectNone(address);
    await dispatch(LayoutActions.dossierPageEntered(), LayoutActions.dossierPageEntered());
    await vi.advanceTimersByTimeAsync(400);
    answer();
  });

  it('does not look empty when it could not be loaded', async () => {
    const { dispatch, read } = setUp();
    expect(read(selectLoading)).toBe(true);
    await dispatch(LayoutActions.dossierPageEntered());
    backend.expectOne(address).flush(null, { status: 500, statusText: 'Broken' });
    expect([read(selectLoading), read(selectDossierHasErrors)]).toEqual([false, true]);

    await dispatch(LayoutActions.dossierPageRefreshed());
    expect(read(selectLoading)).toBe(true);
    answer(message);
    expect([read(selectLoading), read(selectDossierHasErrors)]).toEqual([false, false]);
  });

  it('keeps its list still at each visit, unless the user has pulled it down', async () => {
    const { dispatch, read } = await setUpWith(message);
    await dispatch(LayoutActions.dossierPageEntered());
    expect(read(selectLoading)).toBe(false);
    answer(message);
    await dispatch(LayoutActions.dossierPageRefreshed());
    expect(read(selectLoading)).toBe(true);
    answer(message);
    expect(read(selectLoading)).toBe(false);
  });

  it('explains itself to guests and asks nobody', async () => {
    const { dispatch, read } = setUp(true);
    await dispatch(LayoutActions.dossierPageEntered());
    expect(read(selectItems)).toMatchObject([{ type: 'EDUCATION', read: true }]);
    backend.verify();
  });

  it('deletes entries in quick succession, and a late list does not bring them back', async () => {
    const { dispatch, ids } = await setUpWith(assessment, prevention, message);
    await dispatch(LayoutActions.dossierPageEntered());
    const late = backend.expectOne(address);
    await dispatch(
      DossierActions.deleteItemConfirmed({ item: assessment }),
      DossierActions.deleteItemConfirmed({ item: prevention }),
      DossierActions.deleteItemConfirmed({ item: message }),
    );
    for (const path of [
      'medicalstorage/assessments/assessment',
      'medicalstorage/prevention-assessments/prevention_assessment',
      'medicalmessage/medical_message',
    ])
      backend.expectOne({ method: 'DELETE', url: environment.apiUrl + path }).flush(null);
    expect(ids()).toEqual([]);
    late.flush({ items: [assessment, prevention, message], notAllItemsLoaded: false });
    answer();
    expect(ids()).toEqual([]);
  });

  it('keeps an entry that could not be deleted, and says so', async () => {
    const { dispatch, ids, read } = await setUpWith(assessment);
    await dispatch(DossierActions.deleteItemConfirmed({ item: assessment }));
    expect(read(selectLeavingItemIds)).toEqual([assessment.id]);
    backend.expectOne({ method: 'DELETE' }).flush(null, { status: 500, statusText: 'Broken' });
    expect([ids(), read(selectLeavingItemIds)]).toEqual([[assessment.id], []]);
    expect(notifyError).toHaveBeenCalledWith(TEXTS.common.error.requestFailed);
    // Nobody answers who has lost the session.
    await dispatch(DossierActions.deleteItemConfirmed({ item: assessment }));
    await dispatch(SharedAuthActions.unknownOrInvalidAccessTokenDetected());
    expect(read(selectLeavingItemIds)).toEqual([]);
  });

  it('shows an appointment again that could not be cancelled', async () => {
    const { dispatch, read } = await setUpWith(dossierItem('PHARMACY_APPOINTMENT'));
    const cancelled = { appointmentId: 'pharmacy_appointment', mode: 'CANCEL' } as const;
    await dispatch(PharmacyAppointmentActions.deleteConfirmedClicked(cancelled));
    expect(read(selectLeavingItemIds)).toHaveLength(1);
    await dispatch(PharmacyAppointmentActions.deleteAppointmentFailed({ ...cancelled, reason: 'noAnswer' }));
    expect(read(selectLeavingItemIds)).toEqual([]);
  });

  it('loses what was deleted elsewhere before, and stops opening it', async () => {
    const document = dossierItem('UPLOADED_MEDICAL_DOCUMENT');
    const { dispatch, ids, read } = await setUpWith(document);
    await dispatch(DossierActions.medicalDocumentItemClicked({ document }));
    const opening = backend.expectOne({ method: 'GET' });
    await dispatch(DossierActions.deleteItemConfirmed({ item: document }));
    expect([opening.cancelled, read(selectIsLoading(document.id))]).toEqual([true, false]);
    backend.expectOne({ method: 'DELETE' }).flush(null, { status: 404, statusText: 'Not found' });
    expect(ids()).toEqual([]);
    expect(notifyError).not.toHaveBeenCalled();
  });

  it('says of a document that was deleted elsewhere that it is gone, and not to try again', async () => {
    const document = dossierItem('UPLOADED_MEDICAL_DOCUMENT');
    const { dispatch, ids } = await setUpWith(document);
    await dispatch(DossierActions.medicalDocumentItemClicked({ document }));
    backend.expectOne({ method: 'GET' }).flush(null, { status: 404, statusText: 'Not found' });
    expect(ids()).toEqual([]);
    expect(notifyError).toHaveBeenCalledExactlyOnceWith(TEXTS.common.error.gone);
  });

  it('deletes an entry also while the server is still busy with another', async () => {
    const { dispatch, ids } = await setUpWith(assessment, message);
    await dispatch(
      DossierActions.deleteItemConfirmed({ item: assessment }),
      DossierActions.deleteItemConfirmed({ item: message }),
    );
    const [first, second] = backend.match({ method: 'DELETE' });
    second?.flush(null);
    expect(ids()).toEqual([assessment.id]);
    first?.flush(null);
    expect(ids()).toEqual([]);
  });

  it('loses an appointment as soon as it is cancelled', async () => {
    const { dispatch, ids } = await setUpWith(dossierItem('TELEMEDICINE_APPOINTMENT'), message);
    await dispatch(
      TelemedicineActions.deleteAppointmentSuccess({
        appointmentId: 'telemedicine_appointment',
        mode: 'CANCEL',
      }),
    );
    expect(ids()).toEqual([message.id]);
  });

  it('follows its labels: a new name shows, and a deleted one filters no more', async () => {
    const { dispatch, read } = await setUpWith(assessment, message);
    await dispatch(
      PersonalLabelActions.loadPersonalLabelsSucceeded({ personalLabels: [knee] }),
      DossierActions.labelsChosen({ dossierItemId: assessment.id, personalLabels: [knee] }),
      PersonalLabelActions.updateSucceeded({ personalLabel: { ...knee, name: 'Bein' } }),
      DossierActions.filterApplied({ labelIds: ['knee'] }),
    );
    backend.expectOne({ method: 'PUT' }).flush(null);
    expect(read(selectFilteredItems)).toMatchObject([{ labels: [{ name: 'Bein' }] }]);
    await dispatch(PersonalLabelActions.deleteSucceeded({ personalLabelId: 'knee' }));
    expect(read(selectFilteredItems)).toMatchObject([{ id: message.id }, { id: assessment.id, labels: [] }]);
  });

  it('shows a new document whatever the list was narrowed to', async () => {
    const { dispatch, read } = await setUpWith(message);
    await dispatch(
      DossierActions.filterApplied({ categoryId: 'appointments', labelIds: ['knee'] }),
      MedicalDocumentActions.uploadMedicalDocument({
        flow: { origin: 'DOSSIER', fileType: 'DOCUMENT' },
        document: { name: 'Befund', contentType: 'application/pdf', labels: [] },
        fileBlob: new Blob(),
      }),
    );
    expect(read(selectFilteredItems)).toMatchObject([{ id: message.id }]);
  });

  it('opens a document for who is still there, and marks it as read', async () => {
    const document = dossierItem('RECEIVED_MEDICAL_DOCUMENT', { read: false });
    const { dispatch, read } = await setUpWith(document);
    const request = () => backend.expectOne(`${environment.apiUrl}medicalstorage/documents/${document.id}`);
    await dispatch(DossierActions.medicalDocumentItemClicked({ document }));
    const first = request();
    expect(read(selectIsLoading(document.id))).toBe(true);
    await dispatch(routerNavigatedAction({ payload: {} as never }));
    expect([first.cancelled, read(selectIsLoading(document.id))]).toEqual([true, false]);

    await dispatch(DossierActions.medicalDocumentItemClicked({ document }));
    request().flush({ ...document, file: 'JVBERg==', fileName: 'a.pdf', contentType: 'application/pdf' });
    expect(previewContent).toHaveBeenCalledExactlyOnceWith('JVBERg==', 'a.pdf', 'application/pdf');
    expect(read(selectById(document.id))?.read).toBe(true);
  });

  it('counts the calls that are still to come, by the clock', async () => {
    const calls = Array.from({ length: 10 }, (_, index) =>
      dossierItem('TELEMEDICINE_APPOINTMENT', { id: `${index}`, dateTime: '2026-02-02T08:30:00.000Z' }),
    );
    const { read } = await setUpWith(...calls);
    expect(read(selectTelmedAmountLimitReached)).toBe(true);
    vi.setSystemTime(new Date('2026-02-02T08:31:00Z'));
    expect(read(selectTelmedAmountLimitReached)).toBe(false);
  });
});
