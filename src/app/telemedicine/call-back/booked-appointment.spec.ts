import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { type Action, ScannedActionsSubject } from '@ngrx/store';
import { appResumed, go, notifyError } from '@vylo/core/store/core.actions';
import { phoneInText } from '@vylo/core/texts/string-utils';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import { addMinutes } from 'date-fns';
import { of } from 'rxjs';
import { TEXTS } from '../../../testing/app';
import { isDisabled } from '../../../testing/buttons';
import { NUMBER, offered, visitCallBacks } from '../../../testing/call-backs';
import { holdSecondTries } from '../../../testing/second-tries';
import type { AssistanceCase } from '../public/assistance-case';
import { TelemedicineActions } from '../public/telemedicine.actions';
import { selectAppointment } from '../public/telemedicine.store';
import { EditAppointmentPage } from './edit-appointment.page';
import { ViewAppointmentPage } from './view-appointment.page';

const { actions, error } = TEXTS.common;
const { appointments, book, oldNumber, tooLateToChange } = TEXTS.telemedicine;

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

describe('a booked call-back', () => {
  async function open() {
    const app = await visitCallBacks();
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

  it.each([
    [
      'a vaccination',
      { assistanceCaseType: 'VACCINATION_CONSULTATION' },
      TEXTS.vaccination.consultation.title,
    ],
    ['somebody else', {}, `${TEXTS.common.form.label.for} Mia Frei, 08.03.2019`],
    ['what was written', {}, 'Husten'],
  ] as const)('is told from others by %s', async (_name, differences, text) => {
    const { page, request, settle } = await open();
    request('/assistanceCases/a').flush(booked(60, differences));
    await settle();
    expect(page().querySelector('vylo-callback-summary')?.textContent).toContain(text);
  });

  it.each([
    ['the old number', 60, '+41780000000', `${oldNumber.info} ${oldNumber.move}`],
    ['the old number, too soon to be moved', 20, '+41780000000', `${oldNumber.info} ${oldNumber.call}`],
    ['the number of the profile', 60, NUMBER, ''],
  ])('to %s says so', async (_name, minutes, phoneNumber, text) => {
    const { page, request, settle } = await open();
    request('/assistanceCases/a').flush(booked(minutes, { phoneNumber }));
    await settle();
    const notice = page().querySelector('vylo-notice.-warning');
    expect(Boolean(notice)).toBe(text !== '');
    expect(notice?.textContent ?? '').toContain(text);
  });

  it('shows neither the old time nor another one', async () => {
    const { button, component, page, request, settle } = await open();
    request('/assistanceCases/a').flush(booked(60));
    component.ionViewWillEnter();
    await settle();
    expect(button(actions.cancelAppointment)).toBeUndefined();
    request('/assistanceCases/a').flush('', { status: 500, statusText: 'Broken' });
    await settle();
    expect(page().textContent).toContain(error.requestFailed);
    button(actions.retry)?.click();
    request('/assistanceCases/a').flush('', { status: 404, statusText: 'Gone' });
    await settle();
    expect(page().textContent).toContain(TEXTS.genericAppointment.detail.gone);
  });

  it('shows its new time to who comes back, and stays without an answer', async () => {
    const askAgainNow = holdSecondTries();
    const { button, page, request, settle, store } = await open();
    const timeOf = (hour: string) => ({ estimatedTimeFrameStart: `2099-05-04T${hour}:00:00.000Z` });
    request('/assistanceCases/a').flush(booked(60, timeOf('06')));
    store.dispatch(appResumed());
    request('/assistanceCases/a').error(new ProgressEvent('error'));
    await settle();
    expect(page().textContent).toContain('08:00');
    askAgainNow();
    request('/assistanceCases/a').flush(booked(60, timeOf('08')));
    await settle();
    expect(page().textContent).toContain('10:00');
    store.dispatch(appResumed());
    request('/assistanceCases/a').flush('', { status: 404, statusText: 'Gone' });
    await settle();
    expect(button(actions.cancelAppointment)).toBeUndefined();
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

describe('a cancellation', () => {
  const { cancelRefused } = appointments;

  async function cancel(id: string, status: number) {
    const app = await visitCallBacks();
    const told: Action[] = [];
    TestBed.inject(ScannedActionsSubject).subscribe((action) => told.push(action));
    vi.spyOn(TestBed.inject(ModalHelperService), 'openConfirmCancelAppointment').mockReturnValue(of(true));
    const component = await app.harness.navigateByUrl('/telemedicine/view/a', ViewAppointmentPage);
    component.ionViewWillEnter();
    app.request('/assistanceCases/a').flush(booked(60));
    app.store.dispatch(TelemedicineActions.cancelAppointmentClicked({ appointmentId: id }));
    app.request(`/assistanceCases/${id}`, 'DELETE').flush('', { status, statusText: 'No' });
    return { ...app, told };
  }

  it.each([
    ['that is refused leads to the centre', 409, cancelRefused, true],
    ['without an answer may have worked', 500, TEXTS.common.appointments.lookInDossier, false],
  ])('%s', async (_name, status, text, hasNumber) => {
    const { harness, page, told } = await cancel('a', status);
    const { path, query } = told.find(({ type }) => type === go.type) as ReturnType<typeof go>;
    await harness.navigateByUrl(`${path.join('/')}?${new URLSearchParams(query)}`);
    expect(page().textContent).toContain(text);
    expect(Boolean(page().querySelector('a[href^="tel:"]'))).toBe(hasNumber);
  });

  it('in the dossier that is refused names the number', async () => {
    const { told } = await cancel('b', 409);
    expect(told.find(({ type }) => type === notifyError.type)).toMatchObject({
      message: `${cancelRefused} ${phoneInText('+41800000001')}`,
    });
  });

  it('of a call that is over says that it was deleted', async () => {
    const { request, store } = await visitCallBacks();
    const told: Action[] = [];
    TestBed.inject(ScannedActionsSubject).subscribe((action) => told.push(action));
    vi.spyOn(TestBed.inject(ModalHelperService), 'openConfirmDeleteAppointment').mockReturnValue(of(true));
    store.dispatch(TelemedicineActions.deleteAppointmentClicked({ appointmentId: 'b' }));
    request('/assistanceCases/b', 'DELETE').flush(null);
    const message = TEXTS.doctor.appointment.modal.delete.succeeded.REMOVE;
    expect(told).toContainEqual(expect.objectContaining({ message }));
  });
});

it('says only of the call-back that was moved that it was', async () => {
  const { harness, page, request, settle, store, tap } = await visitCallBacks();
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
  expect(told).toContainEqual(notifyError({ message: appointments.modifyUnclear }));
  expect(store.selectSignal(selectAppointment)().data?.id).toBe('b');
});

it('tells nobody who comes by a link that a call was cancelled', async () => {
  const { harness } = await visitCallBacks();
  await harness.navigateByUrl('/telemedicine/delete');
  expect(TestBed.inject(Router).url).toBe('/page/dossier');
});

it('lets a call-back go to the new number at the same time', async () => {
  const { harness, request, settle, tap } = await visitCallBacks();
  const component = await harness.navigateByUrl('/telemedicine/edit/a', EditAppointmentPage);
  component.ionViewWillEnter();
  const call = booked(60);
  request('/assistanceCases/a').flush(call);
  request('/timeslots').flush(offered);
  await settle();
  await tap(book.actions.selectVerify);
  await tap(actions.save);
  const { estimatedTimeFrameStart, estimatedTimeFrameEnd } = call;
  expect(request('/assistanceCases', 'PUT').request.body).toMatchObject({
    estimatedTimeFrameStart,
    estimatedTimeFrameEnd,
    phoneNumber: NUMBER,
  });
});

it('moves a call-back, to the number that the profile holds now', async () => {
  const { button, harness, page, request, settle, store, tap } = await visitCallBacks();
  const component = await harness.navigateByUrl('/telemedicine/edit/a', EditAppointmentPage);
  component.ionViewWillEnter();
  const slot = {
    estimatedTimeFrameStart: '2099-05-04T06:00:00.000Z',
    estimatedTimeFrameEnd: '2099-05-04T08:00:00.000Z',
  };
  request('/assistanceCases/a').flush(booked(0, { ...slot, phoneNumber: NUMBER }));
  request('/timeslots').flush(offered);
  await settle();
  expect(button('08:00 - 10:00')?.ariaPressed).toBe('true');
  expect(isDisabled(button(book.actions.selectVerify))).toBe(true);
  await tap('10:00 - 12:00');
  store.dispatch(appResumed());
  await settle();
  expect(page().querySelector('ion-footer button')?.ariaBusy).toBe('true');
  request('/timeslots').flush(offered);
  await settle();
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
  expect(page().textContent).toContain(appointments.modifyUnclear);
  await tap(actions.back);
  await tap(actions.save);
  request('/assistanceCases', 'PUT').flush('', { status: 409, statusText: 'Taken' });
  await settle();
  expect(page().textContent).toContain(appointments.modifyFailed);
});
