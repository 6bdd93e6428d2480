import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { provideRouterStore } from '@ngrx/router-store';
import { ScannedActionsSubject } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { notifyError, notifySuccess } from '@vylo/core/store/core.actions';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { VaccinationConsultationActions } from '@vylo/prevention/public/vaccination-consultation.actions';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import { addMinutes } from 'date-fns';
import { of } from 'rxjs';
import { TEXTS, setUpApp } from '../../../testing/app';
import type { AssistanceCase } from '../public/assistance-case';
import { TelemedicineActions } from '../public/telemedicine.actions';
import { selectAppointment } from '../public/telemedicine.store';
import { TelemedicineModule } from '../telemedicine.module';
import { BookAppointmentPage } from './book-appointment.page';
import { CallBackStoreModule } from './call-back-store.module';
import { EditAppointmentPage } from './edit-appointment.page';
import { ViewAppointmentPage } from './view-appointment.page';

const { actions, error } = TEXTS.common;
const { appointments, book, noTimeslots, tooLateToChange } = TEXTS.telemedicine;
const NUMBER = '+41791234567';

const offered = [
  { date: '03/05/2099', availableHours: [] },
  { date: '04/05/2099', availableHours: ['08:00-10:00', '10:00-12:00'] },
];
const booked = (minutesAhead: number, differences: Partial<AssistanceCase> = {}): AssistanceCase => ({
  id: 'a',
  estimatedTimeFrameStart: addMinutes(new Date(), minutesAhead).toISOString(),
  estimatedTimeFrameEnd: addMinutes(new Date(), minutesAhead + 60).toISOString(),
  transmitDataKuravo: true,
  assessmentTokenId: 'token',
  language: 'DE',
  userCallType: 'Telefon',
  phoneNumber: '+41780000000',
  commentary: 'Husten',
  consentThirdParty: true,
  assistanceCaseThirdPerson: { firstName: 'Mia', lastName: 'Frei', dateOfBirth: '2019-03-08' },
  ...differences,
});

async function visit(phoneNumber: string | null = NUMBER) {
  vi.spyOn(logger, 'error').mockReturnValue();
  const { store } = setUpApp([
    importProvidersFrom(CallBackStoreModule),
    provideRouter([
      { path: 'telemedicine', loadChildren: () => TelemedicineModule },
      { path: 'page/dossier', children: [] },
    ]),
    provideRouterStore(),
  ]);
  store.dispatch(
    SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState: { idTokenClaims: {}, user: null } }),
  );
  store.dispatch(
    ProfileActions.profileFromCacheLoaded({
      userProfile: { language: 'de', basicInsurance: null, phoneNumber },
    }),
  );
  const harness = await RouterTestingHarness.create();
  const backend = TestBed.inject(HttpTestingController);
  const settle = () => harness.fixture.whenStable();
  const page = () => harness.routeNativeElement as HTMLElement;
  const button = (text: string) =>
    [...page().querySelectorAll('button')].find((each) => each.textContent.trim() === text);
  return {
    store,
    harness,
    settle,
    page,
    button,
    tap: async (text: string) => {
      button(text)?.click();
      await settle();
    },
    request: (end: string, method = 'GET') =>
      backend.expectOne((request) => request.method === method && request.url.endsWith(end)),
  };
}

describe('booking a call-back', () => {
  async function open(query = '', phoneNumber?: string | null) {
    const app = await visit(phoneNumber);
    const component = await app.harness.navigateByUrl(`/telemedicine/main${query}`, BookAppointmentPage);
    component.ionViewWillEnter();
    await app.settle();
    const agree = async () => {
      app.page().querySelector<HTMLInputElement>('vylo-legal-agreement input')?.click();
      await app.settle();
    };
    return { ...app, agree };
  }
  const assessment = (id: string) => ({
    id,
    token: `token-${id}`,
    createDate: '2026-01-01',
    symptomName: 'Husten',
  });

  it('sends the first free window, and nothing again after it was booked', async () => {
    const { agree, button, page, request, settle, tap } = await open();
    request('/timeslots').flush(offered);
    await settle();
    await tap(book.actions.selectVerify);
    expect(button(actions.send)?.disabled).toBe(true);
    await agree();
    await tap(actions.send);
    const sending = request('/assistanceCases', 'POST');
    expect(sending.request.body).toEqual({
      estimatedTimeFrameStart: '2099-05-04T06:00:00.000Z',
      estimatedTimeFrameEnd: '2099-05-04T08:00:00.000Z',
      transmitDataKuravo: false,
      assessmentTokenId: null,
      language: 'DE',
      userCallType: 'Telefon',
      phoneNumber: NUMBER,
      commentary: '',
      consentThirdParty: true,
    });
    sending.flush({ sendDocumentErrors: ['lost'] });
    await settle();
    expect(page().textContent).toContain(appointments.created);
    expect(page().textContent).toContain(appointments.documentError);
  });

  it('keeps what was filled in when the booking fails', async () => {
    const { agree, button, page, request, settle, tap } = await open();
    request('/timeslots').flush(offered);
    await settle();
    await tap('10:00 - 12:00');
    await tap(book.actions.selectVerify);
    await agree();
    await tap(actions.send);
    request('/assistanceCases', 'POST').flush('', { status: 409, statusText: 'Conflict' });
    await settle();
    expect(page().textContent).toContain(appointments.creationFailed);
    await tap(actions.toTelemedicine);
    request('/timeslots').flush(offered);
    await settle();
    expect(button('10:00 - 12:00')?.ariaPressed).toBe('true');
    await tap(book.actions.selectVerify);
    expect(button(actions.send)?.disabled).toBe(false);
  });

  it('does not claim that nothing was booked when no answer came', async () => {
    const { agree, button, page, request, settle, tap } = await open();
    request('/timeslots').flush(offered);
    await settle();
    await tap(book.actions.selectVerify);
    await agree();
    await tap(actions.send);
    request('/assistanceCases', 'POST').error(new ProgressEvent('timeout'));
    await settle();
    expect(page().textContent).toContain(appointments.creationUnclear);
    expect(page().textContent).not.toContain(appointments.creationFailed);
    expect(button(actions.toOverview)).toBeDefined();
  });

  it('takes the answer about an earlier call for nobody else’s', async () => {
    const { agree, button, harness, page, request, settle, tap } = await open();
    const told: unknown[] = [];
    TestBed.inject(ScannedActionsSubject).subscribe((action) => told.push(action));
    const fill = async (hours: string) => {
      request('/timeslots').flush(offered);
      await settle();
      await tap(hours);
      await tap(book.actions.selectVerify);
      await agree();
      button(actions.send)?.click();
      button(actions.send)?.click();
      await settle();
      return request('/assistanceCases', 'POST');
    };
    const first = await fill('08:00 - 10:00');
    await harness.navigateByUrl('/telemedicine/ostrel-hotline-intro');
    const again = await harness.navigateByUrl('/telemedicine/main', BookAppointmentPage);
    again.ionViewWillEnter();
    const second = await fill('10:00 - 12:00');
    first.flush({});
    await settle();
    expect(page().textContent).not.toContain(appointments.created);
    expect(told).toContainEqual(notifySuccess({ message: appointments.created }));
    second.flush('', { status: 409, statusText: 'Conflict' });
    await settle();
    expect(page().textContent).toContain(appointments.creationFailed);
  });

  it('sends only the assessment that led here, and shares it only when told to', async () => {
    const { agree, page, request, settle, tap } = await open('?source=/symptomchecker&id=mine');
    request('/timeslots').flush(offered);
    request('/assessments/mine').flush(assessment('mine'));
    await settle();
    await tap(book.actions.selectVerify);
    const share = () => page().querySelector<HTMLElement>('[role=switch]');
    share()?.click();
    page().querySelector<HTMLElement>('ion-toolbar button')?.click();
    await settle();
    await tap(book.actions.selectVerify);
    expect(share()?.ariaChecked).toBe('true');
    await agree();
    await tap(actions.send);
    expect(request('/assistanceCases', 'POST').request.body).toMatchObject({
      transmitDataKuravo: true,
      assessmentTokenId: 'token-mine',
    });
  });

  it('is not possible without a number that can be called', async () => {
    const { agree, button, page, request, settle, tap } = await open('', null);
    request('/timeslots').flush(offered);
    await settle();
    await tap(book.actions.selectVerify);
    await agree();
    expect(page().textContent).toContain(book.phoneNumber.missing);
    expect(page().querySelector('a[href^="tel:"]')).not.toBeNull();
    expect(button(actions.send)?.disabled).toBe(true);
  });

  it.each([
    ['no window is left', [offered[0]], noTimeslots],
    ['the windows cannot be read', 'Oops', error.dataLoadingError],
  ])('cannot go on when %s', async (_name, answer, text) => {
    const { button, page, request, settle } = await open();
    request('/timeslots').flush(answer);
    await settle();
    expect(page().textContent).toContain(text);
    expect(button(book.actions.selectVerify)?.disabled).toBe(true);
  });

  it('goes along with the answers about vaccinations', async () => {
    const { harness, store, request, settle, tap, page } = await visit();
    await harness.navigateByUrl('/telemedicine/ostrel-hotline-intro');
    store.dispatch(
      VaccinationConsultationActions.setIntent({
        intent: 'VACCINATION_CHECK',
        appointmentHolder: {
          someoneElse: true,
          firstName: 'Mia',
          lastName: 'Frei',
          dateOfBirth: '2019-03-08',
          gender: 'f',
        },
      }),
    );
    const url = '/telemedicine/main?type=VACCINATION_CONSULTATION';
    const component = await harness.navigateByUrl(url, BookAppointmentPage);
    component.ionViewWillEnter();
    request('/timeslots').flush(offered);
    await settle();
    await tap(book.actions.selectVerify);
    page().querySelector<HTMLInputElement>('vylo-legal-agreement input')?.click();
    await settle();
    await tap(actions.send);
    const { body } = request('/assistanceCases', 'POST').request;
    expect(body).toMatchObject({
      assistanceCaseType: 'VACCINATION_CONSULTATION',
      assistanceCaseThirdPerson: { firstName: 'Mia', lastName: 'Frei', dateOfBirth: '2019-03-08' },
      dossierDocuments: [],
    });
    expect((body as AssistanceCase).questions).toContainEqual({
      id: 'CONCERN',
      answers: ['VACCINATION_CHECK'],
    });
  });
});

describe('a booked call-back', () => {
  async function open() {
    const app = await visit();
    const component = await app.harness.navigateByUrl('/telemedicine/view/a', ViewAppointmentPage);
    component.ionViewWillEnter();
    await app.settle();
    return { ...app, component };
  }

  it.each([
    [31, true, false],
    [29, false, true],
    [-90, false, false],
  ])('%i minutes ahead: can be changed %s, is too late %s', async (minutes, can, isTooLate) => {
    const { button, page, request, settle } = await open();
    request('/assistanceCases/a').flush(booked(minutes));
    await settle();
    expect(page().textContent).toContain('+41 78 000 00 00');
    expect(Boolean(button(TEXTS.common.appointments.changeTime))).toBe(can);
    expect(Boolean(button(actions.cancelAppointment))).toBe(can);
    expect(page().textContent.includes(tooLateToChange)).toBe(isTooLate);
  });

  it('shows neither the old time nor another one', async () => {
    const { button, component, page, request, settle } = await open();
    request('/assistanceCases/a').flush(booked(60));
    component.ionViewWillEnter();
    await settle();
    expect(button(actions.cancelAppointment)).toBeUndefined();
    request('/assistanceCases/a').flush('', { status: 500, statusText: 'Broken' });
    await settle();
    expect(page().textContent).toContain(error.dataLoadingError);
    button(actions.retry)?.click();
    request('/assistanceCases/a').flush('', { status: 404, statusText: 'Gone' });
    await settle();
    expect(page().textContent).toContain(TEXTS.genericAppointment.detail.gone);
  });

  it('is cancelled once, and others from the dossier beside it', async () => {
    const { button, page, request, settle, store, tap } = await open();
    vi.spyOn(TestBed.inject(ModalHelperService), 'openConfirmCancelAppointment').mockReturnValue(of(true));
    request('/assistanceCases/a').flush(booked(60));
    await settle();
    store.dispatch(TelemedicineActions.cancelAppointmentClicked({ appointmentId: 'b' }));
    await tap(actions.cancelAppointment);
    expect(button(actions.cancelAppointment)).toBeUndefined();
    request('/assistanceCases/b', 'DELETE').flush(null);
    request('/assistanceCases/a', 'DELETE').flush(null);
    await settle();
    expect(page().textContent).toContain(TEXTS.genericAppointment.detail.gone);
  });
});

it('says only of the call-back that was moved that it was', async () => {
  const { harness, page, request, settle, store, tap } = await visit();
  const told: unknown[] = [];
  TestBed.inject(ScannedActionsSubject).subscribe((action) => told.push(action));
  const open = async (id: string) => {
    const component = await harness.navigateByUrl(`/telemedicine/edit/${id}`, EditAppointmentPage);
    component.ionViewWillEnter();
    request(`/assistanceCases/${id}`).flush(booked(60, { id }));
    request('/timeslots').flush(offered);
    await settle();
  };
  await open('a');
  await tap('10:00 - 12:00');
  await tap(book.actions.selectVerify);
  await tap(actions.save);
  const saving = request('/assistanceCases', 'PUT');
  await harness.navigateByUrl('/telemedicine/ostrel-hotline-intro');
  await open('b');
  saving.flush('', { status: 500, statusText: 'Broken' });
  await settle();
  expect(page().textContent).toContain(TEXTS.telemedicine.chooseCallbackTimeslot);
  expect(told).toContainEqual(notifyError({ message: appointments.modifyFailedLead }));
  expect(store.selectSignal(selectAppointment)().data?.id).toBe('b');
});

it('tells nobody who comes by a link that a call was cancelled', async () => {
  const { harness } = await visit();
  await harness.navigateByUrl('/telemedicine/delete');
  expect(TestBed.inject(Router).url).toBe('/page/dossier');
});

it('moves a call-back, to the number that the profile holds now', async () => {
  const { button, harness, page, request, settle, tap } = await visit();
  const component = await harness.navigateByUrl('/telemedicine/edit/a', EditAppointmentPage);
  component.ionViewWillEnter();
  const slot = {
    estimatedTimeFrameStart: '2099-05-04T06:00:00.000Z',
    estimatedTimeFrameEnd: '2099-05-04T08:00:00.000Z',
  };
  request('/assistanceCases/a').flush(booked(0, slot));
  request('/timeslots').flush(offered);
  await settle();
  expect(button('08:00 - 10:00')?.ariaPressed).toBe('true');
  expect(button(book.actions.selectVerify)?.disabled).toBe(true);
  await tap('10:00 - 12:00');
  await tap(book.actions.selectVerify);
  await tap(actions.save);
  const saving = request('/assistanceCases', 'PUT');
  expect(saving.request.body).toEqual({
    id: 'a',
    estimatedTimeFrameStart: '2099-05-04T08:00:00.000Z',
    estimatedTimeFrameEnd: '2099-05-04T10:00:00.000Z',
    transmitDataKuravo: true,
    assessmentTokenId: 'token',
    language: 'DE',
    userCallType: 'Telefon',
    phoneNumber: NUMBER,
    commentary: 'Husten',
    consentThirdParty: true,
  });
  saving.flush('', { status: 500, statusText: 'Broken' });
  await settle();
  expect(page().textContent).toContain(appointments.modifyFailed);
  await tap(actions.back);
  expect(button(actions.save)?.disabled).toBe(false);
});
