import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { Action } from '@ngrx/store';
import { ScannedActionsSubject } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { back, go, goAsRoot, notifyError, notifySuccess } from '@vylo/core/store/core.actions';
import { DossierStoreModule } from '@vylo/dossier/public/dossier-store.module';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import { DossierService } from '@vylo/dossier/public/dossier.service';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import type { UserProfile } from '@vylo/profile/public/user-profile';
import { EMPTY } from 'rxjs';
import rules from '../../../assets/prevention/rules.dmn' with { loader: 'text' };
import { TEXTS, setUpApp } from '../../../testing/app';
import { dossierItem } from '../../../testing/dossier';
import type { AnsweredQuestion, PreventionQuestionId } from '../public/prevention-question';
import { PreventionActions } from '../public/prevention.actions';
import { selectAssessment, selectCurrentQuestion } from '../public/prevention.store';
import { PreventionModule } from './prevention.module';

const birthdateAt = (age: number) => `${new Date().getFullYear() - age - 1}-07-01`;
const MOTHER = { name: 'Rosa', birthdate: birthdateAt(55), gender: 'f' } as const;
const SAVED = '/medicalstorage/prevention-assessments';

type Answers = Partial<Record<PreventionQuestionId, AnsweredQuestion['providedAnswer']>>;
const session = (sub: string) => ({ idTokenClaims: { sub }, user: null });

describe('the questions about prevention', () => {
  let backend: HttpTestingController;
  let seen: Action[];

  beforeEach(() => {
    seen = [];
    vi.spyOn(logger, 'error').mockReturnValue();
  });

  function setUp(profile: Partial<UserProfile> = {}, known: Parameters<typeof setUpApp>[1] = {}) {
    const { store } = setUpApp([importProvidersFrom(PreventionModule, DossierStoreModule)], {
      auth0ClientState: session('luca'),
      cachedUserData: { language: 'de', basicInsurance: null, ...profile },
      ...known,
    });
    store.dispatch(
      SharedAuthActions.auth0ClientStateLoaded({
        auth0ClientState: known.auth0ClientState ?? session('luca'),
      }),
    );
    backend = TestBed.inject(HttpTestingController);
    TestBed.inject(ScannedActionsSubject).subscribe((action) => seen.push(action));
    const assessment = store.selectSignal(selectAssessment);
    const question = store.selectSignal(selectCurrentQuestion);

    const openRules = () =>
      backend.expectOne(({ url }) => url.includes('/assets/prevention/rules.dmn')).flush(rules);
    const answer = (providedAnswer?: AnsweredQuestion['providedAnswer'], saveInProfile = false) => {
      const current = question();
      if (!current) throw new Error('Nothing is asked');
      store.dispatch(
        PreventionActions.selectAnswer({ question: { ...current, providedAnswer, saveInProfile } }),
      );
    };
    const begin = (start: Action) => {
      store.dispatch(start);
      store.dispatch(PreventionActions.mainPageEntered());
    };
    return {
      store,
      assessment,
      asked: () => question()?.id,
      answer,
      openRules,
      begin,
      back: () => store.dispatch(PreventionActions.goBack()),
      async choose(kind: 'specific' | 'unspecific') {
        answer(kind);
        openRules();
        await expect
          .poll(() => (kind === 'specific' ? question()?.id !== 'RECOMMENDATION' : assessment().result))
          .toBeTruthy();
      },
      /** Gives these answers, and "no" to all other questions. */
      async answerAll(answers: Answers = {}) {
        const askedFor: string[] = [];
        for (let id = question()?.id; id && id !== 'COMPLETION'; id = question()?.id) {
          askedFor.push(id);
          answer(answers[id] ?? false);
        }
        answer();
        openRules();
        await expect.poll(assessment).toMatchObject({ result: expect.any(Array) });
        return askedFor;
      },
    };
  }

  const requestToSave = (method: string, id?: string) =>
    backend.expectOne(
      (request) => request.method === method && request.url.endsWith(id ? `${SAVED}/${id}` : SAVED),
    );

  it('follow the person, pass over what an answer has settled, and end in the dossier', async () => {
    // Whose profile it is says nothing of her.
    const { begin, choose, answerAll, assessment } = setUp({ height: 181, weight: 79 });
    begin(PreventionActions.startForOther(MOTHER));
    expect(seen).toContainEqual(goAsRoot({ path: ['/prevention/main'] }));
    await choose('specific');
    const asked = await answerAll({
      HEIGHT: 160,
      WEIGHT: 64,
      HEART_ATTACK_FATHER: true,
      FAMILY_OSTEOPOROSE: true,
    });
    expect(asked.join(' ')).toBe(
      'HEIGHT WEIGHT SMOKE HIGH_BLOOD DIABETES FAMILY_DIABETES PREGNANCY_DIABETES POLYCYSTIC_OVARIAN_SYNDROME ' +
        'GLUTEN_INTOLERANCE FAMILY_HEART_ATTACK HEART_ATTACK_FATHER FAMILY_INTESTINAL_CANCER ' +
        'CHRONIC_INTENSTINAL_DISEASE FAMILY_BREAST_OVARIAN_CANCER_0 FAMILY_OSTEOPOROSE BONE_FRACTURES ' +
        'RHEUMATOID_ARTHRITIS CORTISONE_TABLETS CORTISONE_INJECTIONS',
    );
    expect(assessment().result).toEqual([
      { type: 'blood_pressure_yearly', recommendation: 'recommended' },
      { type: 'cholesterol', recommendation: 'recommended', riskfactor: true },
      { type: 'blood_sugar_female', recommendation: 'recommended', riskfactor: true },
      { type: 'intestinal_cancer', recommendation: 'recommended' },
      { type: 'mammography', recommendation: 'recommended' },
      { type: 'cervical', recommendation: 'recommended' },
      { type: 'osteoporose', recommendation: 'recommended', riskfactor: true },
      { type: 'glaucoma', recommendation: 'controversial' },
    ]);
    const { request } = requestToSave('POST');
    expect(request.body).toMatchObject({
      patientName: 'Rosa',
      forOther: true,
      bmi: 25,
      overweight: true,
      familyHeartAttack: true,
      familyBreastOvarianCancer: false,
      recommendation: 'specific',
    });
  });

  it('forget a "yes" that is taken back', async () => {
    const { begin, choose, answer, answerAll, assessment, asked, back: goBack } = setUp();
    begin(PreventionActions.startForOther(MOTHER));
    await choose('specific');
    await answerAll({
      HEIGHT: 160,
      WEIGHT: 64,
      FAMILY_HEART_ATTACK: true,
      FAMILY_BREAST_OVARIAN_CANCER_0: true,
      FAMILY_BREAST_OVARIAN_CANCER_2: true,
    });
    expect(assessment()).toMatchObject({ familyHeartAttack: true, familyBreastOvarianCancer: true });
    requestToSave('POST').flush({ id: 'mother' });

    goBack();
    expect(asked()).toBe('COMPLETION');
    while (asked() !== 'FAMILY_HEART_ATTACK') goBack();
    await answerAll();
    expect(assessment()).toMatchObject({ familyHeartAttack: false, familyBreastOvarianCancer: false });
    expect(requestToSave('PUT', 'mother').request.body).toMatchObject({ familyHeartAttack: false });

    while (asked() !== 'RECOMMENDATION') goBack();
    answer('unspecific');
    expect(assessment()).toMatchObject({ height: null, weight: null, bmi: null, overweight: false });
    // The first press only takes back the answer that still waits for the rules.
    goBack();
    expect(asked()).toBe('RECOMMENDATION');
    goBack();
    expect(seen.at(-1)).toEqual(back());
  });

  it('about oneself skip what the profile says', async () => {
    const profile = {
      firstName: 'Reto',
      lastName: 'Lang',
      gender: 'm',
      birthdate: birthdateAt(30),
      height: 181,
    } as const;
    const { begin, choose, answer, answerAll, assessment, asked, store, back: goBack } = setUp(profile);
    begin(PreventionActions.startForMe());
    await choose('specific');
    expect(assessment()).toMatchObject({ patientName: 'Reto Lang', height: 181 });
    expect(asked()).toBe('WEIGHT');
    goBack();
    expect(asked()).toBe('RECOMMENDATION');
    await choose('specific');
    answer(79, true);
    expect(asked()).toBe('HIGH_BLOOD');

    const isConfirmed = () => seen.some(({ type }) => type === notifySuccess.type);
    const originAction = seen.find(({ type }) => type === PreventionActions.profilePropertiesUpdated.type);
    expect(originAction).toMatchObject({ userProfile: { weight: 79 } });
    expect(isConfirmed()).toBe(false);
    const userProfile: UserProfile = { language: 'de', basicInsurance: null };
    if (originAction)
      store.dispatch(ProfileActions.updateRegisteredUserProfileSucceeded({ userProfile, originAction }));
    expect(isConfirmed()).toBe(false);
    await answerAll();
    expect(isConfirmed()).toBe(true);
  });

  it('begin with the first page when the profile lacks the age', () => {
    const { begin } = setUp({ gender: 'f' });
    begin(PreventionActions.startForMe());
    expect(seen).toContainEqual(go({ path: ['/prevention/start'] }));
  });

  it('can be answered again when the rules did not come', async () => {
    const { begin, choose, answer, asked, back: goBack } = setUp();
    begin(PreventionActions.startForOther(MOTHER));
    answer('specific');
    backend.expectOne(({ url }) => url.includes('rules.dmn')).flush('', { status: 404, statusText: 'Gone' });
    expect(seen).toContainEqual(notifyError({ message: TEXTS.common.error.actionFailed }));
    expect(asked()).toBe('RECOMMENDATION');
    await choose('specific');
    goBack();
    expect(asked()).toBe('RECOMMENDATION');
  });

  describe('have a result that', () => {
    it('stays one entry of the dossier, and never becomes that of the next person', async () => {
      const { begin, choose, store, answerAll, assessment } = setUp();
      begin(PreventionActions.startForOther(MOTHER));
      await choose('unspecific');
      store.dispatch(PreventionActions.loadSpecificQuestionSetsFromResult());
      const first = requestToSave('POST');
      backend.expectOne(({ url }) => url.includes('rules.dmn')).flush(rules);
      await expect.poll(() => store.selectSignal(selectCurrentQuestion)()?.id).toBe('HEIGHT');
      await answerAll({ HEIGHT: 160, WEIGHT: 60 });

      begin(PreventionActions.startForOther({ ...MOTHER, name: 'Nonna' }));
      first.flush({ id: 'mother' });
      expect(assessment().id).toBeUndefined();
      expect(requestToSave('PUT', 'mother').request.body).toMatchObject({
        patientName: 'Rosa',
        recommendation: 'specific',
      });
    });

    it('is saved anew when the user has deleted it meanwhile', async () => {
      const { begin, choose, back: goBack } = setUp();
      begin(PreventionActions.startForOther(MOTHER));
      await choose('unspecific');
      requestToSave('POST').flush({ id: 'mother' });
      goBack();
      await choose('unspecific');
      requestToSave('PUT', 'mother').flush(null, { status: 404, statusText: 'Gone' });
      expect(requestToSave('POST').request.body).not.toHaveProperty('id');
    });

    it('is missed aloud when it could not be saved', async () => {
      const { begin, choose } = setUp();
      begin(PreventionActions.startForOther(MOTHER));
      await choose('unspecific');
      requestToSave('POST').flush(null, { status: 500, statusText: 'Down' });
      expect(seen).toContainEqual(notifyError({ message: TEXTS.prevention.result.notSaved }));
    });

    it('is found in the dossier when only the answer got lost', async () => {
      const { begin, choose, store, back: goBack } = setUp();
      const about = { birthDate: MOTHER.birthdate, gender: MOTHER.gender };
      const earlier = dossierItem('PREVENTION_ASSESSMENT', { id: 'earlier', ...about });
      const data = { items: [earlier], notAllItemsLoaded: false };
      store.dispatch(DossierActions.setDossierItems({ data }));
      begin(PreventionActions.startForOther(MOTHER));
      await choose('unspecific');
      requestToSave('POST').flush({ id: 'not loaded yet' });
      begin(PreventionActions.startForOther(MOTHER));
      await choose('unspecific');
      requestToSave('POST').error(new ProgressEvent('error'));
      const father = { ...earlier, id: 'father', gender: 'm' };
      const daughter = { ...earlier, id: 'daughter', birthDate: '2001-01-01' };
      const hers = ['earlier', 'not loaded yet', 'mother'].map((id) => ({ ...earlier, id }));
      backend
        .expectOne(({ url }) => url.endsWith('content/dossier'))
        .flush({ ...data, items: [father, daughter, ...hers] });
      expect(seen).not.toContainEqual(notifyError({ message: TEXTS.prevention.result.notSaved }));
      goBack();
      await choose('unspecific');
      requestToSave('PUT', 'mother');
    });

    it('is not missed by whoever comes after the end of the session', async () => {
      const { begin, choose, store } = setUp();
      store.dispatch(DossierActions.setDossierItems({ data: { items: [], notAllItemsLoaded: false } }));
      vi.spyOn(TestBed.inject(DossierService), 'getItems').mockReturnValue(EMPTY);
      begin(PreventionActions.startForOther(MOTHER));
      await choose('unspecific');
      requestToSave('POST').error(new ProgressEvent('error'));
      expect(seen).not.toContainEqual(notifyError({ message: TEXTS.prevention.result.notSaved }));
    });

    it('waits in vain when somebody else has logged in', async () => {
      const { begin, choose, store, back: goBack } = setUp();
      begin(PreventionActions.startForOther(MOTHER));
      await choose('unspecific');
      goBack();
      await choose('unspecific');
      const first = requestToSave('POST');
      store.dispatch(SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState: session('anna') }));
      first.flush({ id: 'mother' });
      backend.verify();
    });

    it('comes to nobody else, however late the rules are', () => {
      const { answer, begin, store } = setUp();
      begin(PreventionActions.startForOther(MOTHER));
      answer('unspecific');
      const rulesFile = backend.expectOne(({ url }) => url.includes('rules.dmn'));
      store.dispatch(SharedAuthActions.auth0ClientStateUpdated({ auth0ClientState: session('anna') }));
      expect(rulesFile.cancelled).toBe(true);
    });

    it('is not saved for guests', async () => {
      const { begin, choose } = setUp(
        {},
        { isPreviewMode: true, auth0ClientState: { idTokenClaims: null, user: null } },
      );
      begin(PreventionActions.startForOther(MOTHER));
      await choose('unspecific');
      backend.verify();
    });
  });
});
