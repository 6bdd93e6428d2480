import { HttpTestingController, type TestRequest } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { Actions } from '@ngrx/effects';
import type { Action } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { goAsRoot, notifyError, notifySuccess } from '@vylo/core/store/core.actions';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { pressBack } from '../../../testing/back-button';
import { TEXTS, setUpApp } from '../../../testing/app';
import type { QuestionBlock, StageBlocks } from '../public/step-reply';
import { SymptomcheckerActions } from '../public/symptomchecker.actions';
import { SymptomcheckerModule } from '../symptomchecker.module';
import { SymptomcheckerPage } from './symptomchecker.page';

const { actions, questions } = TEXTS.symptomchecker;
const answers = [{ code: 'no', text: 'Nein' }];
const done: QuestionBlock = { countAnswered: 1, countTotal: 1 };
const ask = (text: string): QuestionBlock => ({
  countAnswered: 0,
  countTotal: 1,
  nextQuestion: { code: text, text, answers },
});
const related = {
  symptoms: [
    { code: 'tired', name: 'Müdigkeit', state: 'HAVE_SYMPTOM' },
    { code: 'cough', name: 'Husten', state: 'HAVE_SYMPTOM' },
  ],
};
const down = { status: 503, statusText: 'Down' };

function setUp() {
  vi.spyOn(logger, 'error').mockReturnValue();
  const { store } = setUpApp([importProvidersFrom(SymptomcheckerModule)]);
  const seen: Action[] = [];
  TestBed.inject(Actions).subscribe((action) => seen.push(action));
  const url = vi.spyOn(TestBed.inject(Router), 'url', 'get').mockReturnValue('/symptomchecker/main');
  store.dispatch(
    SymptomcheckerActions.setPatientData({
      name: 'Mia',
      birthdate: '2019-04-02',
      gender: 'f',
      forOther: true,
      saveInProfile: false,
    }),
  );
  const fixture = TestBed.createComponent(SymptomcheckerPage);
  const page = fixture.nativeElement as HTMLElement;
  const backend = TestBed.inject(HttpTestingController);
  const request = (step: string) => backend.expectOne(({ url }) => url.endsWith(`symptomchecker/${step}`));
  const settle = async (act: () => void) => {
    act();
    await fixture.whenStable();
  };
  const reply = (step: string, data: Partial<StageBlocks> = {}) =>
    settle(() => request(step).flush({ sessionId: 'mias', data }));
  const tap = (name: string) =>
    settle(() => page.querySelector<HTMLElement>(`button[aria-label="${name}"]`)?.click());
  const untick = (position: number) =>
    settle(() => page.querySelectorAll<HTMLElement>('vylo-checkbox')[position]?.click());
  const heading = () => page.querySelector('h1, h2')?.textContent;
  return { backend, heading, page, reply, request, seen, settle, store, tap, untick, url };
}

describe('dialog', () => {
  const urgent = { assessment: { urgentData: {} }, data: {} };
  async function toGeneralQuestions() {
    const app = setUp();
    await app.reply('startAssessment', { StartAsessment: done });
    await app.reply('generalQuestions', { GeneralQuestions: ask('Notfall?') });
    return app;
  }
  async function toRelatedSymptoms() {
    const app = await toGeneralQuestions();
    await app.tap('Nein');
    await app.reply('provideAnswer', { GeneralQuestions: done });
    await app.reply('chapterTree', { ChapterTree: { chapters: [] } });
    await app.settle(() =>
      app.store.dispatch(SymptomcheckerActions.chooseMainSymptom({ symptomCode: 'fever' })),
    );
    await app.reply('chooseMainSymptom');
    await app.reply('relatedSymptomList', { RelatedSymptomList: related });
    return app;
  }

  it('confirms the other symptoms once all that were unticked are gone', async () => {
    const { backend, reply, request, tap, untick } = await toRelatedSymptoms();
    await untick(0);
    await tap(actions.nextQuestions);
    backend.expectNone(({ url }) => url.endsWith('/selectSymptom'));
    await reply('deselectSymptom');
    const ticked = request('selectSymptom');
    expect(ticked.request.body).toEqual({ symptomCode: 'cough' });
    ticked.flush(null);
    await reply('noOtherSymptoms');
    await reply('specificQuestions');
    request('sharedQuestions');
    backend.verify();
  });

  it.each([
    ['to those who wait long for an answer', 3000, null, true],
    ['not between two questions', 2900, null, false],
    ['once in an emergency', 3000, urgent, false],
  ])('names 144 below the loading text: %s', async (_who, wait, answer, isNamed) => {
    const { page, request, settle, tap } = await toGeneralQuestions();
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] });
    await tap('Nein');
    if (answer) await settle(() => request('provideAnswer').flush(answer));
    await settle(() => vi.advanceTimersByTime(wait));
    expect(page.querySelector('[role=status]')?.textContent).toContain(TEXTS.common.messages.loading);
    expect(page.querySelector('[role=status] a[href="tel:144"]') !== null).toBe(isNamed);
  });

  it('shows the list again when an untick has failed, and confirms nothing', async () => {
    const { backend, heading, page, request, settle, tap, untick } = await toRelatedSymptoms();
    await untick(0);
    await untick(1);
    await tap(actions.noneOfTheNamed);
    await settle(() => request('deselectSymptom').flush(null, down));
    await settle(() => request('deselectSymptom').flush(null));
    expect(heading()).toBe(questions.otherSymptoms);
    const boxes = [...page.querySelectorAll<HTMLInputElement>('vylo-checkbox input')];
    expect(boxes.map(({ checked }) => checked)).toEqual([true, false]);
    // Who asks may be in danger, whatever was answered.
    expect(page.querySelector('[role=alert] a[href="tel:144"]')).not.toBeNull();
    backend.verify();
  });

  it('takes an answer back at the backend, but never while another one is under way', async () => {
    const { backend, heading, reply, request, settle, tap } = await toGeneralQuestions();
    await tap('Nein');
    await reply('provideAnswer', { GeneralQuestions: ask('Diabetes?') });
    await tap('Nein');
    const underWay = request('provideAnswer');
    await tap(TEXTS.common.actions.back);
    await settle(pressBack);
    backend.verify();
    await settle(() => underWay.flush(null, down));
    expect(heading()).toBe('Diabetes?');

    // Perhaps it did get through.
    await tap(TEXTS.common.actions.back);
    const perhaps = request('provideAnswer');
    expect(perhaps.request.body).toEqual({ questionCode: 'Diabetes?', answerCode: null });
    await settle(() => perhaps.flush(null, down));
    expect(heading()).toBe('Diabetes?');
    await tap(TEXTS.common.actions.back);
    await settle(() => request('provideAnswer').flush(null, { status: 400, statusText: 'No answer' }));
    const withdrawn = request('provideAnswer');
    expect(withdrawn.request.body).toEqual({ questionCode: 'Notfall?', answerCode: null });
    expect(withdrawn.request.headers.get('ApiSessionId')).toBe('mias');
    await settle(() => withdrawn.flush({ data: {} }));
    expect(heading()).toBe('Notfall?');
  });

  it.each(['startAssessment', 'resetSymptomchecker'] as const)('ends all requests at %s', async (end) => {
    const { request, store, tap, untick } = await toRelatedSymptoms();
    await untick(0);
    await tap(actions.nextQuestions);
    const old = request('deselectSymptom');
    store.dispatch(SymptomcheckerActions[end]());
    expect(old.cancelled).toBe(true);
  });

  it('offers another try when it could not begin', async () => {
    const { heading, page, reply, request, settle, tap } = setUp();
    const begun = request('startAssessment');
    expect(begun.request.body).toMatchObject({ sex: 'female', birthdate: '2019-04-02', forOther: true });
    await settle(() => begun.flush(null, down));
    expect(page.querySelector('[role=alert] a[href="tel:144"]')).not.toBeNull();
    await tap(TEXTS.common.actions.retry);
    await reply('startAssessment', { StartAsessment: ask('Schwanger?') });
    expect(heading()).toBe('Schwanger?');
  });

  const callRescue = notifyError({ message: TEXTS.symptomchecker.result.messages.callRescue });

  it.each([
    ['/symptomchecker/main', []],
    ['/page/home', [callRescue]],
  ])('names 144 although the emergency cannot be evaluated: %s', async (address, expected) => {
    const { page, request, seen, settle, tap, url } = await toGeneralQuestions();
    await tap('Nein');
    await settle(() => request('provideAnswer').flush(urgent));
    const number = () => page.querySelector('a[href="tel:144"]');
    expect(number()).not.toBeNull();
    url.mockReturnValue(address);
    await settle(() => request('evaluateAssessment').flush(null, down));
    expect(number()).not.toBeNull();
    expect(seen.filter(({ type }) => type === notifyError.type)).toEqual(expected);
  });

  it.each([
    ['who sees the dialog', '/symptomchecker/main', true, [callRescue]],
    ['who waits elsewhere for the answer', '/page/home', false, [callRescue]],
    ['nobody who has long closed it', '/page/home', true, []],
  ])('names 144 to %s and has to log in again', async (_who, address, isAnswered, expected) => {
    const { request, seen, settle, store, tap, url } = await toGeneralQuestions();
    await tap('Nein');
    await settle(() => request('provideAnswer').flush(urgent));
    if (isAnswered) await settle(() => request('evaluateAssessment').flush(null, down));
    url.mockReturnValue(address);
    const user = { email: 'mother@vylo.example' };
    const response = { id_token: `.${btoa(JSON.stringify(user))}.`, access_token: 'token' };
    const auth0ClientState = { idTokenClaims: user, user: null };
    store.dispatch(SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState }));
    store.dispatch(SharedAuthActions.unknownOrInvalidAccessTokenDetected());
    // It isn't said again when the next session of the same user ends, hours later.
    url.mockReturnValue('/page/home');
    store.dispatch(SharedAuthActions.auth0LoginSucceeded({ response }));
    store.dispatch(SharedAuthActions.unknownOrInvalidAccessTokenDetected());
    expect(seen.filter(({ type }) => type === notifyError.type)).toEqual(expected);
  });

  it('begins again when the backend no longer knows it', async () => {
    const { heading, request, settle, tap } = await toGeneralQuestions();
    await tap('Nein');
    await settle(() => request('provideAnswer').flush(null, { status: 409, statusText: 'Unknown' }));
    expect(heading()?.trim()).toBe(TEXTS.symptomchecker.dialogForgotten);
    await tap(TEXTS.common.actions.retry);
    request('startAssessment');
  });

  it('says where the result may be when nobody knows it, and the dialog is closed', async () => {
    const { page, request, settle, tap } = await toGeneralQuestions();
    await tap('Nein');
    await settle(() => request('provideAnswer').flush(urgent));
    await settle(() => request('evaluateAssessment').error(new ProgressEvent('timeout')));
    await tap('Nein');
    await settle(() => request('provideAnswer').flush(null, { status: 409, statusText: 'Unknown' }));
    // The red card stays above it.
    expect(page.textContent).toContain(TEXTS.symptomchecker.maybeInDossier);
  });

  it.each([
    ['/symptomchecker/main', 'DOCTOR.TODAY', [goAsRoot.type, notifySuccess.type]],
    // Nothing lies over what cannot wait.
    ['/symptomchecker/main', 'DOCTOR.IMMEDIATELY', [goAsRoot.type]],
    ['/symptomchecker/main', 'HOSPITAL.TODAY', [goAsRoot.type]],
    ['/symptomchecker/main', 'AMBULANCE.EMERGENCY', [goAsRoot.type]],
    ['/page/home', 'AMBULANCE.EMERGENCY', [notifyError.type]],
    ['/page/home', 'DOCTOR.TODAY', [notifySuccess.type]],
  ])('shows its result to those who still wait for it: %s, %s', async (address, outcome, expected) => {
    const [place = '', urgency = ''] = outcome.split('.');
    const { request, seen, settle, store, tap, url } = await toGeneralQuestions();
    await tap('Nein');
    await settle(() => request('provideAnswer').flush(urgent));
    url.mockReturnValue(address);
    const evaluation: TestRequest = request('evaluateAssessment');
    expect(evaluation.request.body).toEqual({
      forOther: true,
      locale: 'de-CH',
      birthDate: '2019-04-02',
      gender: 'female',
      patientName: 'Mia',
    });
    const decisions = { decisionItem1: { decisionCode: urgency } };
    const assessment = { decisions: { ...decisions, decisionItems2: [{ decisionCode: place }] } };
    await settle(() => evaluation.flush({ id: 'new', token: 'token', createDate: '', assessment }));
    // Whose session ends later has long read what to do.
    store.dispatch(SharedAuthActions.unknownOrInvalidAccessTokenDetected());
    const shown = [goAsRoot.type, notifyError.type, notifySuccess.type] as string[];
    expect(seen.map(({ type }) => type).filter((type) => shown.includes(type))).toEqual(expected);
  });
});
