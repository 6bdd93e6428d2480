import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { Actions, ofType } from '@ngrx/effects';
import type { Action } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { go } from '@vylo/core/store/core.actions';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { AccessRequirementsService } from '@vylo/services/public/access-requirements.service';
import { addDays, format } from 'date-fns';
import { TEXTS, loggedIn, servicesOffered, setUpApp } from '../../../../testing/app';
import { isDisabled } from '../../../../testing/buttons';
import { fieldByLabel, typeInto } from '../../../../testing/fields';
import { listenToTracking } from '../../../../testing/tracking';
import type { VaccinationConsultationState } from '../../public/vaccination-consultation';
import { VaccinationConsultationActions } from '../../public/vaccination-consultation.actions';
import { selectVaccinationConsultationState } from '../../public/vaccination-consultation.store';
import { VaccinationModule } from '../vaccination.module';

const { yes, no } = TEXTS.common.actions;
const { concern, intent, questionnaire, trip } = TEXTS.vaccination.consultation;
const { CONSULTATION_AND_TRAVELING } = TEXTS.vaccination.common.services;
const { answers, lifeSituation, migration, tolerance } = questionnaire;
const { unclear } = answers;

type Holder = VaccinationConsultationState['appointmentHolder'];
const ME: Holder = { someoneElse: false, firstName: '', lastName: '', dateOfBirth: '', gender: null };
const FATHER: Holder = {
  someoneElse: true,
  firstName: 'Aldo',
  lastName: 'Rossi',
  dateOfBirth: '1950-04-02',
  gender: 'm',
};
const MOTHER: Holder = { ...FATHER, firstName: 'Ada', gender: 'f' };
const bornBefore = (days: number) => format(addDays(new Date(), -days), 'yyyy-MM-dd');

/** A man, born in 1988. */
async function setUp(insurerId = '8', phoneNumber: string | null = '+41791234567') {
  vi.spyOn(logger, 'error').mockReturnValue();
  const { store } = setUpApp([
    provideRouter([{ path: 'vaccination', loadChildren: () => VaccinationModule }]),
    { provide: AccessRequirementsService, useValue: { resolveRequiredActions: () => [] } },
  ]);
  store.dispatch(loggedIn);
  const userProfile = {
    userId: 'me',
    language: 'de',
    gender: 'm',
    birthdate: '1988-05-12',
    basicInsurance: { insurerId },
    phoneNumber,
  } as const;
  store.dispatch(ProfileActions.profileFromCacheLoaded({ userProfile }));
  store.dispatch(servicesOffered('VACCINATION_CONSULTATION'));
  const harness = await RouterTestingHarness.create('/vaccination/consultation/start');
  const ways: string[] = [];
  TestBed.inject(Actions)
    .pipe(ofType(go))
    .subscribe(({ path }) => ways.push(path.join('/').replace('/vaccination/consultation/', '')));

  const page = () => harness.routeNativeElement as HTMLElement;
  const settle = () => harness.fixture.whenStable();
  const next = () => page().querySelector<HTMLButtonElement>('ion-footer button');
  const question = (text: string) => page().querySelector(`[role=radiogroup][aria-label="${text}"]`);
  return {
    next,
    page,
    question,
    ways,
    kept: store.selectSignal(selectVaccinationConsultationState),
    async choose(text: string, label: string) {
      const option = [...(question(text)?.querySelectorAll('label') ?? [])].find(
        ({ textContent }) => textContent.trim() === label,
      );
      if (!option) throw new Error(`"${text}" does not offer "${label}"`);
      option.querySelector('input')?.click();
      await settle();
    },
    async goOn() {
      next()?.click();
      await settle();
    },
    async open(path: string, appointmentHolder?: Holder) {
      if (appointmentHolder) {
        const about = { appointmentHolder, intent: 'VACCINATION_CHECK' } as const;
        store.dispatch(VaccinationConsultationActions.setIntent(about));
      }
      await harness.navigateByUrl(`/vaccination/consultation/${path}`);
      await settle();
      ways.length = 0;
      return TestBed.inject(Router).url;
    },
    async type(label: string, text: string) {
      const field = fieldByLabel(page(), label);
      typeInto(field, text);
      await settle();
      expect(field.value).toBe(text);
    },
    async dispatch(action: Action) {
      store.dispatch(action);
      await settle();
    },
  };
}

describe('the vaccination consultation', () => {
  it.each([
    [intent.intents.TRAVELLING, 'trip'],
    [intent.intents.PRESCRIPTION, 'life-situation'],
    [intent.intents.CHECK, 'life-situation'],
    [intent.intents.FAQ, 'concern'],
    [intent.intents.OTHER, 'concern'],
  ])('goes from "%s" to %s', async (wish, target) => {
    const { choose, goOn, next, open, ways } = await setUp();
    await open('intent');
    expect(isDisabled(next())).toBe(true);
    await choose(intent.concern, wish);
    await goOn();
    expect(ways).toEqual([target]);
  });

  it('asks nothing of those whose insurer does not offer it', async () => {
    const { next, open, page } = await setUp('32');
    expect(next()).toBeNull();
    expect(await open('intent')).toBe('/vaccination/services');
    expect(page().textContent).not.toContain(CONSULTATION_AND_TRAVELING.label);
  });

  it.each([
    ['without a number', null, true],
    ['with a number', '+41791234567', false],
  ])('%s says before all questions who has to call', async (_name, phoneNumber, isMissing) => {
    const { next, page } = await setUp('8', phoneNumber);
    expect(page().textContent.includes(TEXTS.telemedicine.book.phoneNumber.missing)).toBe(isMissing);
    expect(isDisabled(next())).toBe(isMissing);
  });

  it('begins again when its answers are gone', async () => {
    const { dispatch, open, question } = await setUp();
    for (const page of ['trip', 'documents', 'step-two-start', 'step-three-start', 'nowhere']) {
      expect(await open(page)).toBe('/vaccination/consultation/start');
    }
    await open('tolerance', ME);
    await dispatch(
      VaccinationConsultationActions.setTolerance({
        tolerance: { doYouHaveAllergies: 'NO', medicationOrVaccines: null, didYouHaveSideEffects: 'NO' },
      }),
    );
    const chosen = () => question(tolerance.doYouHaveAllergies)?.querySelectorAll('input:checked').length;
    expect(chosen()).toBe(1);
    await dispatch(VaccinationConsultationActions.resetState());
    expect(chosen()).toBe(0);
  });

  it('asks a woman about a pregnancy, also when a man asks for her', async () => {
    const told = listenToTracking();
    const { choose, goOn, kept, next, open, page, question, type } = await setUp();
    await open('life-situation', ME);
    expect(question(lifeSituation.areYouPregnant)).toBeNull();
    await open('intent');
    await open('life-situation', { ...MOTHER, dateOfBirth: bornBefore(12_000) });
    expect(page().textContent).toContain('Ada Rossi');

    await choose(lifeSituation.areYouPregnant, no);
    await choose(lifeSituation.areYouPlanningPregnancy, yes);
    await choose(lifeSituation.areYouPregnant, yes);
    expect(question(lifeSituation.areYouPlanningPregnancy)).toBeNull();
    await choose(lifeSituation.areYouBreastfeeding, no);
    await choose(lifeSituation.doYouBelongToRiskGroup, unclear);
    await type(lifeSituation.chronicDiseases, 'BP > 160/100');
    await choose(lifeSituation.doYouBelongToRiskGroup, no);
    expect(isDisabled(next())).toBe(true);
    await choose(lifeSituation.professionRequiresProtection, no);
    await type(lifeSituation.information, '1/2 Tablette');
    await goOn();
    expect(kept().lifeSituation).toEqual({
      pregnant: 'YES',
      planningPregnancy: 'NO',
      breastfeeding: 'NO',
      riskGroup: 'NO',
      chronicDiseases: '',
      profession: 'NO',
      information: '1/2 Tablette',
    });
    // Nor does the collector hear who is pregnant.
    expect(told()).toContain('"answer"');
    expect(told()).not.toMatch(new RegExp(`"(${yes}|${no}|${unclear})"`, 'i'));
  });

  it('stays about the person for whom it was begun', async () => {
    const { goOn, kept, open } = await setUp();
    await open('concern', MOTHER);
    await open('intent');
    await goOn();
    expect(kept().appointmentHolder).toEqual(MOTHER);
  });

  it.each([
    ['a girl of seven', 2700, false],
    ['a woman of seventy', 25_700, true],
  ])('does not ask %s about a pregnancy', async (_, days, canHaveJob) => {
    const { choose, next, open, question } = await setUp();
    await open('life-situation', { ...MOTHER, dateOfBirth: bornBefore(days) });
    expect(question(lifeSituation.areYouPregnant)).toBeNull();
    expect(question(lifeSituation.professionRequiresProtection) !== null).toBe(canHaveJob);
    if (canHaveJob) await choose(lifeSituation.professionRequiresProtection, no);
    await choose(lifeSituation.doYouBelongToRiskGroup, no);
    expect(isDisabled(next())).toBe(false);
  });

  it('sends no allergy that was taken back', async () => {
    const { choose, goOn, kept, open, type } = await setUp();
    await open('tolerance', ME);
    await choose(tolerance.doYouHaveAllergies, yes);
    await type(tolerance.medicationOrVaccines, 'Penicillin & 1/2 Aspirin');
    await choose(tolerance.doYouHaveAllergies, unclear);
    await choose(tolerance.didYouHaveSideEffects, no);
    await goOn();
    expect(kept().tolerance.medicationOrVaccines).toBe('Penicillin & 1/2 Aspirin');
    await choose(tolerance.doYouHaveAllergies, no);
    await goOn();
    expect(kept().tolerance).toEqual({
      doYouHaveAllergies: 'NO',
      medicationOrVaccines: null,
      didYouHaveSideEffects: 'NO',
    });
  });

  it.each([
    ['a father born in 1950', FATHER, { 1949: false, 1950: true, 1975: true, 1975.5: false, 0: false }],
    ['a user born in 1988', ME, { 1987: false, 1988: true, [new Date().getFullYear() + 1]: false }],
  ])('takes the years in which %s can have come', async (_name, holder, years) => {
    const { choose, dispatch, goOn, kept, next, open, question, type } = await setUp();
    await open('migration', holder);
    await choose(migration.haveYouLivedAbroad, yes);
    await choose(migration.haveYouHadVaccinationCheck, no);
    await choose(migration.haveYouBeenVaccinatedAbroad, no);
    const countriesOfResidence = [{ alpha2: 'IT', name: 'Italien' }];
    await dispatch(
      VaccinationConsultationActions.setMigration({
        migration: {
          livedAbroad: 'YES',
          vaccinationCheck: 'NO',
          countriesOfResidence,
          inSwitzerlandSince: null,
          vaccinatedAbroad: 'NO',
        },
      }),
    );
    for (const [year, isPossible] of Object.entries(years)) {
      await type(migration.inSwitzerlandSince, year);
      expect([year, isDisabled(next())]).toEqual([year, !isPossible]);
    }
    await choose(migration.haveYouLivedAbroad, no);
    expect(question(migration.haveYouBeenVaccinatedAbroad)).toBeNull();
    await goOn();
    expect(kept().migration).toEqual({
      livedAbroad: 'NO',
      vaccinationCheck: 'NO',
      countriesOfResidence: [],
      inSwitzerlandSince: null,
      vaccinatedAbroad: null,
    });
  });

  it.each([
    [1, '365', true],
    [0, '14', true],
    [-1, '14', false],
    [1, '2.5', false],
    [1, '0', false],
    [1, '366', false],
  ])('takes a trip in %i days for %s days: %s', async (daysAhead, days, isPossible) => {
    const { dispatch, next, open, type } = await setUp();
    await open('trip', ME);
    const countries = [{ alpha2: 'TH', name: 'Thailand' }];
    await dispatch(
      VaccinationConsultationActions.setTrip({
        trip: { countries, tripStart: '', days: null, tripTypes: ['CITY_TRIP'] },
      }),
    );
    await type(trip.tripStart, format(addDays(new Date(), daysAhead), 'dd.MM.yyyy'));
    await type(trip.howManyDays, days);
    expect(isDisabled(next())).toBe(!isPossible);
  });

  it('takes a concern of a hundred characters', async () => {
    const { goOn, kept, next, open, page, type } = await setUp();
    await open('concern', ME);
    await type(concern.whatIsYourConcern, 'x'.repeat(101));
    expect(isDisabled(next())).toBe(true);
    await type(concern.whatIsYourConcern, '/'.repeat(100));
    await goOn();
    expect(kept().concern).toHaveLength(100);
    await open('intent');
    await open('concern');
    expect(page().querySelector('textarea')?.value).toHaveLength(100);
  });

  it('says when the answers cannot be shown as a document', async () => {
    const { dispatch } = await setUp();
    const failed = vi.fn();
    TestBed.inject(Actions).pipe(ofType(DossierActions.medicalDocumentLoadFailed)).subscribe(failed);
    await dispatch(VaccinationConsultationActions.generatePdf());
    const request = TestBed.inject(HttpTestingController).expectOne(({ url }) => url.endsWith('PreviewPdf'));
    request.flush(null, { status: 500, statusText: 'Broken' });
    expect(failed).toHaveBeenCalledOnce();
  });
});
