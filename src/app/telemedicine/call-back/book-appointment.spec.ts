import { TestBed } from '@angular/core/testing';
import { ScannedActionsSubject } from '@ngrx/store';
import { PLATFORM } from '@vylo/core/device/platform';
import { appResumed, notifyError, notifySuccess } from '@vylo/core/store/core.actions';
import { phoneInText } from '@vylo/core/texts/string-utils';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { VaccinationConsultationActions } from '@vylo/prevention/public/vaccination-consultation.actions';
import { SymptomcheckerActions } from '@vylo/symptomchecker/public/symptomchecker.actions';
import { TEXTS } from '../../../testing/app';
import { isDisabled } from '../../../testing/buttons';
import { NUMBER, assessment, offered, openBooking, visitCallBacks } from '../../../testing/call-backs';
import { dossierItem } from '../../../testing/dossier';
import { typeInto } from '../../../testing/fields';
import { holdSecondTries } from '../../../testing/second-tries';
import type { AssistanceCase } from '../public/assistance-case';
import { BookAppointmentPage } from './book-appointment.page';

const { actions, error } = TEXTS.common;
const { appointments, book, noTimeslots } = TEXTS.telemedicine;

describe('booking a call-back', () => {
  it('sends the first free window, and nothing again after it was booked', async () => {
    const { agree, button, page, request, settle, store, tap } = await openBooking();
    // What was looked at before has nothing to do with it.
    store.dispatch(SymptomcheckerActions.getAssessmentDetailSucceeded({ assessment: assessment('mias') }));
    request('/timeslots').flush(offered);
    await settle();
    await tap(book.actions.selectVerify);
    expect(isDisabled(button(actions.send))).toBe(true);
    typeInto(page().querySelector('textarea'), 'BP > 160/100, 1/2 Tablette');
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
      commentary: 'BP > 160/100, 1/2 Tablette',
      consentThirdParty: true,
    });
    sending.flush({ sendDocumentErrors: ['lost'] });
    await settle();
    expect(page().textContent).toContain(appointments.created);
    expect(page().textContent).toContain(appointments.documentError);
    expect(page().querySelector('vylo-appointment-in-short')?.textContent).toContain(
      `Mo., 04.05.2099, 08:00 - 10:00 (${TEXTS.common.appointments.swissTime})`,
    );
    expect(page().textContent).toContain(phoneInText(NUMBER));
  });

  it.each([
    ['Europe/Zurich', TEXTS.common.messages.today],
    // There it is still the day before.
    ['America/New_York', 'Mo., 04.05.2099'],
  ])('names the first day for a phone in %s', async (zone, name) => {
    vi.stubEnv('TZ', zone);
    vi.useFakeTimers({ toFake: ['Date'], now: new Date('2099-05-04T03:00:00Z') });
    const { page, request, settle } = await openBooking();
    request('/timeslots').flush(offered);
    await settle();
    expect(page().querySelector('h3')?.textContent).toBe(name);
    vi.unstubAllEnvs();
  });

  it('keeps what was filled in when the booking fails', async () => {
    const { agree, button, page, request, settle, tap } = await openBooking();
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
    expect(isDisabled(button(actions.send))).toBe(false);
  });

  it('does not claim that nothing was booked when no answer came', async () => {
    const { agree, button, page, request, settle, tap } = await openBooking();
    request('/timeslots').flush(offered);
    await settle();
    await tap(book.actions.selectVerify);
    await agree();
    await tap(actions.send);
    request('/assistanceCases', 'POST').error(new ProgressEvent('timeout'));
    await settle();
    expect(page().textContent).toContain(appointments.creationUnclear);
    expect(page().textContent).not.toContain(appointments.creationFailed);
    expect(button(actions.toDossier)).toBeDefined();
  });

  it.each([
    ['who wrote it', 'anna', '', 'Husten seit gestern'],
    ['nobody else', 'reto', '', ''],
    ['no other symptom check', 'anna', '?id=mias', ''],
  ])('keeps what was on its way when the session ended for %s', async (_name, next, query, text) => {
    const { agree, harness, page, request, settle, store, tap } = await openBooking();
    const sessionOf = (email: string) => ({
      auth0ClientState: { idTokenClaims: { sub: email, email }, user: null },
    });
    store.dispatch(SharedAuthActions.auth0ClientStateLoaded(sessionOf('anna')));
    request('/timeslots').flush(offered);
    await settle();
    await tap(book.actions.selectVerify);
    typeInto(page().querySelector('textarea'), 'Husten seit gestern');
    await agree();
    await tap(actions.send);
    store.dispatch(SharedAuthActions.unknownOrInvalidAccessTokenDetected());
    await harness.navigateByUrl('/telemedicine/ostrel-hotline-intro');
    store.dispatch(SharedAuthActions.auth0ClientStateUpdated(sessionOf(next)));
    const component = await harness.navigateByUrl(`/telemedicine/main${query}`, BookAppointmentPage);
    component.ionViewWillEnter();
    request('/timeslots').flush(offered);
    await settle();
    // The request may have arrived.
    expect(page().textContent.includes(appointments.creationUnclear)).toBe(next === 'anna');
    await tap(book.actions.selectVerify);
    expect(page().querySelector('textarea')?.value).toBe(text);
  });

  it('books no call in the past, however long the page was open', async () => {
    const { agree, button, request, settle, store, tap } = await openBooking();
    const told: unknown[] = [];
    TestBed.inject(ScannedActionsSubject).subscribe((action) => told.push(action));
    request('/timeslots').flush(offered);
    await settle();
    await tap(book.actions.selectVerify);
    await agree();
    vi.useFakeTimers({ toFake: ['Date'], now: new Date('2099-05-04T09:00:00Z') });
    button(actions.send)?.click();
    vi.useRealTimers();
    request('/timeslots').flush([{ date: '04/05/2099', availableHours: ['13:00-15:00'] }]);
    await settle();
    expect(button('13:00 - 15:00')?.ariaPressed).toBe('true');
    expect(told).toContainEqual(notifyError({ message: TEXTS.common.appointments.slotGone }));
    store.dispatch(appResumed());
    await settle();
    request('/timeslots').flush(offered);
    // A tab in a browser, too.
    document.dispatchEvent(new Event('visibilitychange'));
    await settle();
    request('/timeslots').flush(offered);
  });

  it('keeps the windows in sight while they load anew for who comes back, until they cannot be had', async () => {
    const askAgainNow = holdSecondTries();
    const { button, page, request, settle, store, tap } = await openBooking();
    request('/timeslots').flush(offered);
    await settle();
    await tap('10:00 - 12:00');
    const comeBack = async () => {
      store.dispatch(appResumed());
      request('/timeslots').error(new ProgressEvent('offline'));
      await settle();
      expect(button('10:00 - 12:00')?.ariaPressed).toBe('true');
      // One of them may be taken by now.
      expect(page().querySelector('ion-footer button')?.ariaBusy).toBe('true');
      askAgainNow();
    };
    await comeBack();
    request('/timeslots').flush(offered);
    await settle();
    expect(button('10:00 - 12:00')?.ariaPressed).toBe('true');
    expect(isDisabled(button(book.actions.selectVerify))).toBe(false);
    await comeBack();
    request('/timeslots').error(new ProgressEvent('offline'));
    await settle();
    expect(button('10:00 - 12:00')).toBeUndefined();
    expect(page().textContent).toContain(actions.retry);
    expect(isDisabled(button(book.actions.selectVerify))).toBe(true);
  });

  it('books no second call while the first is on its way, and says everywhere what became of it', async () => {
    const { agree, button, harness, page, request, settle, tap } = await openBooking();
    const told: unknown[] = [];
    TestBed.inject(ScannedActionsSubject).subscribe((action) => told.push(action));
    const fill = async () => {
      request('/timeslots').flush(offered);
      await settle();
      await tap(book.actions.selectVerify);
      await agree();
      button(actions.send)?.click();
      button(actions.send)?.click();
      await harness.navigateByUrl('/telemedicine/ostrel-hotline-intro');
      return request('/assistanceCases', 'POST');
    };
    const comeBack = async () =>
      (await harness.navigateByUrl('/telemedicine/main', BookAppointmentPage)).ionViewWillEnter();
    const first = await fill();
    await comeBack();
    request('/timeslots').flush(offered);
    await settle();
    expect(page().querySelector<HTMLButtonElement>('ion-footer button')?.ariaBusy).toBe('true');
    first.flush(null);
    await settle();
    expect(page().textContent).toContain(appointments.created);
    const named = (message: string) =>
      `Telemedizin, 04.05.2099 | 08:00 - 10:00 (Schweizer Zeit) – ${message}`;
    const success = notifySuccess({ message: named(appointments.created) });
    expect(told).not.toContainEqual(success);

    await harness.navigateByUrl('/telemedicine/ostrel-hotline-intro');
    await comeBack();
    (await fill()).flush({});
    expect(told).toContainEqual(success);
    await comeBack();
    // Whoever heard that nothing was booked would be called twice.
    (await fill()).error(new ProgressEvent('timeout'));
    expect(told).toContainEqual(notifyError({ message: named(appointments.creationUnclear) }));
  });

  it('is not possible while ten others are to come', async () => {
    const { button, page, request, settle, store } = await openBooking();
    const dateTime = '2099-05-04T06:00:00.000Z';
    const items = Array.from({ length: 10 }, (_, index) =>
      dossierItem('TELEMEDICINE_APPOINTMENT', { id: `${index}`, dateTime }),
    );
    store.dispatch(DossierActions.setDossierItems({ data: { items, notAllItemsLoaded: false } }));
    request('/timeslots').flush(offered);
    await settle();
    expect(page().textContent).toContain(TEXTS.telemedicine.start.limitReachedWarning);
    expect(isDisabled(button(book.actions.selectVerify))).toBe(true);
  });

  it('is not possible without a number that can be called', async () => {
    const { agree, button, page, request, settle, tap } = await openBooking('', null);
    request('/timeslots').flush(offered);
    await settle();
    await tap(book.actions.selectVerify);
    await agree();
    expect(page().textContent).toContain(book.phoneNumber.missing);
    expect(page().querySelector('a[href^="tel:"]')).not.toBeNull();
    expect(isDisabled(button(actions.send))).toBe(true);
  });

  it.each([
    ['no window is left', [offered[0]], noTimeslots],
    ['only the user can call', [offered[0]], '+41 800\u00a0000\u00a0001'],
    ['the windows cannot be read', 'Oops', error.dataLoadingError],
    ['not even the windows can be read', 'Oops', '+41 800\u00a0000\u00a0001'],
  ])('cannot go on when %s', async (_name, answer, text) => {
    const { button, page, request, settle } = await openBooking();
    request('/timeslots').flush(answer);
    await settle();
    expect(page().textContent).toContain(text);
    expect(isDisabled(button(book.actions.selectVerify))).toBe(true);
  });

  it('goes along with the answers about vaccinations, and says for whom it is', async () => {
    TestBed.overrideProvider(PLATFORM, { useValue: 'android' });
    const { harness, store, request, settle, tap, page } = await visitCallBacks();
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
    const sending = request('/assistanceCases', 'POST');
    const { body } = sending.request;
    expect(body).toMatchObject({
      assistanceCaseType: 'VACCINATION_CONSULTATION',
      assistanceCaseThirdPerson: { firstName: 'Mia', lastName: 'Frei', dateOfBirth: '2019-03-08' },
      dossierDocuments: [],
    });
    expect((body as AssistanceCase).questions).toContainEqual({
      id: 'CONCERN',
      answers: ['VACCINATION_CHECK'],
    });
    sending.flush(null);
    await settle();
    expect(page().textContent).toContain('Für Mia Frei, 08.03.2019');
    const told: unknown[] = [];
    TestBed.inject(ScannedActionsSubject).subscribe((action) => told.push(action));
    await tap(book.addCalendar.addCalendar);
    const title = `${book.addCalendar.telemedicineAppointment}, Mia Frei`;
    expect(told).toContainEqual(expect.objectContaining({ title }));
  });
});
