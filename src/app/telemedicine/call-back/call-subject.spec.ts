import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { SymptomcheckerActions } from '@vylo/symptomchecker/public/symptomchecker.actions';
import { TEXTS, loggedIn } from '../../../testing/app';
import { isDisabled } from '../../../testing/buttons';
import { assessment, offered, openBooking } from '../../../testing/call-backs';
import { fieldByLabel, typeInto } from '../../../testing/fields';
import { isAbout } from './appointment-details';
import { BookAppointmentPage } from './book-appointment.page';

const { actions, appointments } = TEXTS.common;
const { about } = appointments;
const { book } = TEXTS.telemedicine;

describe('a call-back', () => {
  it('sends only the assessment that led here, and shares it only when told to', async () => {
    const { agree, harness, page, request, settle, tap } = await openBooking(
      '?source=/symptomchecker&id=mias',
    );
    request('/timeslots').flush(offered);
    request('/assessments/mias').flush(assessment('mias'));
    await settle();
    await tap(book.actions.selectVerify);
    const share = () => page().querySelector<HTMLElement>('[role=switch]');
    share()?.click();
    typeInto(page().querySelector('textarea'), 'Mia hat Fieber.');
    fieldByLabel(page(), about.otherPerson).click();
    await agree();
    // A yes holds for one assessment, and so does what was said and written.
    const mine = '/telemedicine/main?source=/symptomchecker&id=mine';
    (await harness.navigateByUrl(mine, BookAppointmentPage)).ionViewWillEnter();
    request('/assessments/mine').flush(assessment('mine'));
    await settle();
    expect(share()?.ariaChecked).toBe('false');
    share()?.click();
    page().querySelector<HTMLElement>('ion-toolbar button')?.click();
    await settle();
    await tap(book.actions.selectVerify);
    expect(share()?.ariaChecked).toBe('true');
    await agree();
    await tap(actions.send);
    expect(request('/assistanceCases', 'POST').request.body).toMatchObject({
      commentary: '',
      transmitDataKuravo: true,
      assessmentTokenId: 'token-mine',
    });
  });

  it('is about the child whose symptom check led here', async () => {
    const { agree, request, settle, tap } = await openBooking('?source=/symptomchecker&id=mias');
    request('/timeslots').flush(offered);
    const mia = { patientName: 'Mia Frei', birthDate: '2025-10-04' };
    request('/assessments/mias').flush({ ...assessment('mias'), ...mia });
    await settle();
    await tap(book.actions.selectVerify);
    await agree();
    await tap(actions.send);
    expect(request('/assistanceCases', 'POST').request.body).toMatchObject({
      assistanceCaseThirdPerson: { firstName: 'Mia', lastName: 'Frei', dateOfBirth: '2025-10-04' },
    });
  });

  it('about the user never takes the symptom check of a child along', async () => {
    const { agree, page, request, settle, tap } = await openBooking('?source=/symptomchecker&id=mias');
    request('/timeslots').flush(offered);
    const mia = { patientName: 'Mia Frei', birthDate: '2025-10-04' };
    request('/assessments/mias').flush({ ...assessment('mias'), ...mia });
    await settle();
    await tap(book.actions.selectVerify);
    const share = page().querySelector<HTMLButtonElement>('[role=switch]');
    expect(share?.closest('vylo-card')?.textContent).toContain('Mia Frei');
    share?.click();
    await settle();
    fieldByLabel(page(), about.me).click();
    await settle();
    expect([share?.ariaChecked, share?.disabled]).toEqual(['false', true]);
    await agree();
    await tap(actions.send);
    const { body } = request('/assistanceCases', 'POST').request;
    expect(body).toMatchObject({ transmitDataKuravo: false, assessmentTokenId: null });
    expect(body).not.toHaveProperty('assistanceCaseThirdPerson');
  });

  it('about the son never takes the symptom check of a father of the same name along', () => {
    const beat = { isForUser: false, patientName: 'Beat Frei', birthDate: '1948-10-04' };
    const son = { someoneElse: true, firstName: 'Beat', lastName: 'Frei', gender: null };
    const isHis = (dateOfBirth: string) => isAbout(beat, { ...son, dateOfBirth }, { name: 'Anna Frei' });
    expect([isHis('2015-05-01'), isHis('1948-10-04')]).toEqual([false, true]);
  });

  it.each([
    ['nobody', '', '', false],
    ['somebody with half a birth date', 'Mia', '04.10.', false],
    ['somebody', 'Mia', '04.10.2025', true],
  ])(
    'is sent about %s after a look back at the times: %s, %s, %s',
    async (_name, name, birthDate, isSent) => {
      const { agree, button, page, request, settle, tap } = await openBooking();
      request('/timeslots').flush(offered);
      await settle();
      await tap(book.actions.selectVerify);
      await agree();
      fieldByLabel(page(), about.otherPerson).click();
      await settle();
      typeInto(fieldByLabel(page(), TEXTS.common.user.firstName), name);
      typeInto(fieldByLabel(page(), TEXTS.common.user.lastName), name);
      typeInto(fieldByLabel(page(), TEXTS.common.user.birthdate), birthDate);
      page().querySelector<HTMLElement>('ion-toolbar button')?.click();
      await settle();
      await tap(book.actions.selectVerify);
      expect(isDisabled(button(actions.send))).toBe(!isSent);
    },
  );

  it('asks whom it is about while the symptom check is not there, and keeps the answer', async () => {
    const { agree, button, page, request, settle, store, tap } = await openBooking('?id=mias');
    request('/timeslots').flush(offered);
    request('/assessments/mias').error(new ProgressEvent('error'));
    await settle();
    await tap(book.actions.selectVerify);
    await agree();
    expect(isDisabled(button(actions.send))).toBe(true);
    fieldByLabel(page(), about.me).click();
    await settle();
    expect(isDisabled(button(actions.send))).toBe(false);
    const mia = { ...assessment('mias'), patientName: 'Mia Frei', birthDate: '2025-10-04' };
    store.dispatch(SymptomcheckerActions.getAssessmentDetailSucceeded({ assessment: mia }));
    await settle();
    expect(fieldByLabel(page(), about.me).checked).toBe(true);
  });

  it('is about the child of the symptom check, though the session ended before that was known', async () => {
    const { agree, harness, request, settle, store, tap } = await openBooking('?id=mias');
    request('/timeslots').flush(offered);
    store.dispatch(SharedAuthActions.unknownOrInvalidAccessTokenDetected());
    await harness.navigateByUrl('/telemedicine/ostrel-hotline-intro');
    store.dispatch(loggedIn);
    const component = await harness.navigateByUrl('/telemedicine/main?id=mias', BookAppointmentPage);
    component.ionViewWillEnter();
    const mia = { ...assessment('mias'), patientName: 'Mia Muster', birthDate: '2019-04-02' };
    store.dispatch(SymptomcheckerActions.getAssessmentDetailSucceeded({ assessment: mia }));
    request('/timeslots').flush(offered);
    await settle();
    await tap(book.actions.selectVerify);
    await agree();
    await tap(actions.send);
    const { assistanceCaseThirdPerson } = request('/assistanceCases', 'POST').request.body;
    expect(assistanceCaseThirdPerson?.firstName).toBe('Mia');
  });

  it('about something else begins without what was written after a symptom check', async () => {
    const { harness, page, request, settle, store, tap } = await openBooking('?id=mias');
    request('/timeslots').flush(offered);
    await settle();
    await tap(book.actions.selectVerify);
    typeInto(page().querySelector('textarea'), 'Mia hat Fieber.');
    fieldByLabel(page(), about.otherPerson).click();
    store.dispatch(SharedAuthActions.unknownOrInvalidAccessTokenDetected());
    await harness.navigateByUrl('/telemedicine/ostrel-hotline-intro');
    store.dispatch(loggedIn);
    const component = await harness.navigateByUrl('/telemedicine/main', BookAppointmentPage);
    component.ionViewWillEnter();
    request('/timeslots').flush(offered);
    await settle();
    await tap(book.actions.selectVerify);
    expect(page().querySelector('textarea')?.value).toBe('');
    expect(fieldByLabel(page(), about.me).checked).toBe(true);
  });
});
