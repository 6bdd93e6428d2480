import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { StoreModule } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { ModalService } from '@vylo/core/modals/modal.service';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import { dossierFeature } from '@vylo/dossier/public/dossier.store';
import { NEVER } from 'rxjs';
import { TEXTS, setUpApp } from '../../../testing/app';
import { isDisabled } from '../../../testing/buttons';
import { dossierItem } from '../../../testing/dossier';
import { doctor, practice } from '../../../testing/health-providers';
import { DoctorPageActions } from '../public/doctor-page.actions';
import type { HealthProvider } from '../public/health-provider';
import { ChooseDoctorComponent } from './choose-doctor.component';
import { DoctorDocumentStoreModule } from './doctor-document-store.module';

const { actions, sendStatus } = TEXTS.doctor.document;

const connected = (id: string, receivingDocumentsEnabled: boolean): HealthProvider['extensions'] => ({
  doctorConnect: {
    connectable: true,
    connectId: id,
    connection: { status: 'CONNECTED', connectionType: 'ORGANIZATION' },
  },
  receivingDocuments: { receivingDocumentsEnabled },
});
const see = practice('see', { extensions: connected('see', true) });
const mute = practice('mute', { extensions: connected('mute', false) });

const sendReport = DoctorPageActions.sendMedicalDocument({ documentId: 'report' });
const sendAssessment = DoctorPageActions.sendAssessmentDocument({ assessmentId: 'knee' });

function open(action: typeof sendReport | typeof sendAssessment) {
  vi.spyOn(logger, 'error').mockReturnValue();
  const openForResult = vi.fn(() => NEVER);
  const dismissSilently = vi.fn();
  const { store } = setUpApp([
    importProvidersFrom(StoreModule.forFeature(dossierFeature), DoctorDocumentStoreModule),
    { provide: ModalService, useValue: { openForResult, dismissSilently } },
  ]);
  const items = [
    dossierItem('RECEIVED_MEDICAL_DOCUMENT', { id: 'report' }),
    dossierItem('ASSESSMENT', { id: 'knee', token: 'a/b' }),
  ];
  store.dispatch(DossierActions.setDossierItems({ data: { items, notAllItemsLoaded: false } }));
  // What was to be sent before stays where it is.
  store.dispatch(DoctorPageActions.sendAssessmentDocument({ assessmentId: 'old', token: 'old' }));
  store.dispatch(action);
  store.dispatch(action);
  expect(openForResult).toHaveBeenCalledTimes(1);

  const backend = TestBed.inject(HttpTestingController);
  const fixture = TestBed.createComponent(ChooseDoctorComponent);
  fixture.detectChanges();
  const page = fixture.nativeElement as HTMLElement;
  const button = (name: string) =>
    [...page.querySelectorAll('button')].find((each) => (each.ariaLabel ?? each.textContent).trim() === name);
  return {
    button,
    page,
    tap: (name: string) => {
      button(name)?.click();
      fixture.detectChanges();
    },
    answer: (doctors: HealthProvider[] | null) => {
      const request = backend.expectOne(({ url }) => url.endsWith('healthprovider/doctors'));
      if (doctors) request.flush({ data: doctors });
      else request.flush('', { status: 500, statusText: 'Broken' });
      fixture.detectChanges();
    },
    sent: () => backend.match(({ url }) => url.endsWith('/send')),
    settle: () => fixture.detectChanges(),
  };
}

describe('sending a document to a doctor', () => {
  it.each([
    ['a report', sendReport, 'medicalstorage/documents/report/send'],
    ['an assessment', sendAssessment, 'symptomchecker/assessment/a%2Fb/send'],
    [
      'an assessment that the dossier has not loaded',
      DoctorPageActions.sendAssessmentDocument({ assessmentId: 'new', token: 'c' }),
      'symptomchecker/assessment/c/send',
    ],
  ])('sends %s to the one who was chosen and can receive it', (_, action, address) => {
    const { answer, button, page, sent, settle, tap } = open(action);
    answer([mute, see, doctor('Frei')]);
    expect(page.querySelectorAll('vylo-doctor-item-card')).toHaveLength(2);
    tap('Praxis mute');
    expect(isDisabled(button(actions.sendDocument))).toBe(true);
    tap('Praxis see');
    tap(actions.sendDocument);
    const [request] = sent();
    expect(request?.request.url).toContain(address);
    expect(request?.request.body).toEqual({ doctorId: 'see' });
    // Nothing leads away from a document on its way.
    expect(page.querySelector('button')).toBeNull();
    request?.flush(null);
    settle();
    expect(page.textContent).toContain(sendStatus.documentSent);
  });

  it('says that a document did not arrive, and leads back to the choice', () => {
    const { answer, page, sent, settle, tap } = open(sendReport);
    answer([see]);
    tap('Praxis see');
    tap(actions.sendDocument);
    sent()[0]?.flush('', { status: 409, statusText: 'Conflict' });
    settle();
    expect(page.textContent).toContain(sendStatus.documentNotSent);
    tap(TEXTS.common.actions.retry);
    tap(actions.sendDocument);
    sent()[0]?.error(new ProgressEvent('timeout'));
    settle();
    expect(page.textContent).toContain(sendStatus.unclear);
  });

  it('fails at once with a document that the dossier does not hold', () => {
    const { answer, page, sent, tap } = open(DoctorPageActions.sendMedicalDocument({ documentId: 'gone' }));
    answer([see]);
    tap('Praxis see');
    tap(actions.sendDocument);
    expect(sent()).toEqual([]);
    expect(page.textContent).toContain(sendStatus.documentNotSent);
  });

  it('says "no connections" only when there are none', () => {
    const { answer, button, page, tap } = open(sendReport);
    answer(null);
    expect(page.textContent).toContain(TEXTS.common.error.dataLoadingError);
    expect(button(actions.goToDoctorSearch)).toBeUndefined();
    tap(TEXTS.common.actions.retry);
    answer([]);
    expect(page.textContent).toContain(TEXTS.doctor.connect.connected.title);
    expect(button(actions.goToDoctorSearch)).toBeDefined();
  });
});
