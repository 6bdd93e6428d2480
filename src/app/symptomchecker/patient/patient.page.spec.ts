import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Actions } from '@ngrx/effects';
import type { Action } from '@ngrx/store';
import { go, notifySuccess } from '@vylo/core/store/core.actions';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import type { UserProfile } from '@vylo/profile/public/user-profile';
import { TEXTS, setUpApp } from '../../../testing/app';
import { isDisabled } from '../../../testing/buttons';
import { fieldByLabel, typeInto } from '../../../testing/fields';
import { SymptomcheckerActions } from '../public/symptomchecker.actions';
import { selectSymptomcheckerState } from '../public/symptomchecker.store';
import { SymptomcheckerModule } from '../symptomchecker.module';
import { SymptomcheckerPatientPage } from './patient.page';

const { answers, actions, user } = TEXTS.common;
const anna: Partial<UserProfile> = {
  firstName: 'Anna',
  lastName: 'Muster',
  gender: 'f',
  birthdate: '1990-01-05',
};

async function setUp(person: Partial<UserProfile>) {
  const userProfile = { language: 'de', basicInsurance: null, ...person } as const;
  const { store } = setUpApp([importProvidersFrom(SymptomcheckerModule)], { cachedUserData: userProfile });
  const seen: Action[] = [];
  TestBed.inject(Actions).subscribe((action) => seen.push(action));
  const fixture = TestBed.createComponent(SymptomcheckerPatientPage);
  fixture.componentInstance.ionViewWillEnter();
  await fixture.whenStable();
  const page = fixture.nativeElement as HTMLElement;
  const button = (name: string) => page.querySelector<HTMLButtonElement>(`button[aria-label="${name}"]`);
  const tap = async (name: string) => {
    button(name)?.click();
    await fixture.whenStable();
  };
  const type = async (label: string, text: string) => {
    typeInto(fieldByLabel(page, label), text);
    await fixture.whenStable();
  };
  const chooseGender = async (name: string) => {
    [...page.querySelectorAll('vylo-gender button')]
      .find(({ textContent }) => textContent.toLowerCase().includes(name))
      ?.dispatchEvent(new Event('click'));
    await fixture.whenStable();
  };
  const started = () => seen.some(({ type }) => type === go.type);
  return {
    button,
    chooseGender,
    fixture,
    page,
    seen,
    started,
    state: store.selectSignal(selectSymptomcheckerState),
    store,
    tap,
    type,
    userProfile,
  };
}

describe('patient', () => {
  it('is the user as the profile knows them', async () => {
    const { page, started, state, tap } = await setUp(anna);
    await tap(answers.forOtherMe);
    expect(page.querySelector('dd')?.textContent).toMatch(/^Anna Muster \(w, \d+ Jahre alt\)$/);
    await tap(TEXTS.symptomchecker.actions.infosAreCorrect);
    expect(state()).toMatchObject({
      patientName: 'Anna Muster',
      gender: 'f',
      birthdate: '1990-01-05',
      forOther: false,
    });
    expect(started()).toBe(true);
  });

  it('is the user with other data, and hears that they are saved once they are', async () => {
    const { seen, started, state, store, tap, type, userProfile } = await setUp(anna);
    await tap(answers.forOtherMe);
    await tap(TEXTS.symptomchecker.actions.infosAreNotCorrect);
    await type(user.birthdate, '6.1.1990');
    await tap(actions.continue);
    expect(state()).toMatchObject({ patientName: 'Anna Muster', birthdate: '1990-01-06', forOther: true });
    expect(started()).toBe(true);

    const messages = () => seen.filter(({ type }) => type === notifySuccess.type).length;
    const originAction = seen.find(
      ({ type }) => type === SymptomcheckerActions.profilePropertiesUpdated.type,
    );
    expect(originAction).toMatchObject({ userProfile: { gender: 'f', birthdate: '1990-01-06' } });
    expect(messages()).toBe(0);
    if (originAction)
      store.dispatch(ProfileActions.updateRegisteredUserProfileSucceeded({ userProfile, originAction }));
    expect(messages()).toBe(1);
  });

  it('is asked for what the profile lacks', async () => {
    const { button, chooseGender, state, tap, type } = await setUp({ firstName: 'Anna' });
    await tap(answers.forOtherMe);
    expect(isDisabled(button(actions.continue))).toBe(true);
    await type(user.birthdate, '5.1.1990');
    await chooseGender(user.genderMale);
    await tap(actions.continue);
    expect(state()).toMatchObject({ gender: 'm', birthdate: '1990-01-05' });
  });

  it('is somebody else, born on a day that there was', async () => {
    const { button, chooseGender, seen, started, state, tap, type } = await setUp(anna);
    await tap(answers.forOtherOther);
    await chooseGender(user.genderFemale);
    for (const date of ['', '31.02.2000', '01.01.2099']) {
      await type(user.birthdate, date);
      expect(isDisabled(button(actions.continue))).toBe(true);
    }
    await type(user.birthdate, '02.04.2019');
    await type(user.name, 'Zoë-Anne d’Arc 2');
    expect(isDisabled(button(actions.continue))).toBe(true);
    await type(user.name, '');
    await tap(actions.continue);
    expect(state()).toMatchObject({ patientName: '', gender: 'f', birthdate: '2019-04-02', forOther: true });
    expect(started()).toBe(true);
    // The profile stays the user's.
    expect(seen.map(({ type }) => type)).not.toContain(SymptomcheckerActions.profilePropertiesUpdated.type);
  });

  it('is nobody any more for those who come back', async () => {
    const { fixture, state, tap } = await setUp(anna);
    await tap(answers.forOtherMe);
    await tap(TEXTS.symptomchecker.actions.infosAreCorrect);
    fixture.componentInstance.ionViewWillEnter();
    expect(state().birthdate).toBeUndefined();
    TestBed.inject(HttpTestingController).verify();
  });
});
