import { inputBinding, outputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import type { UserProfile } from '@vylo/profile/public/user-profile';
import { TEXTS, setUpApp } from '../../../../testing/app';
import { fieldByLabel, typeInto } from '../../../../testing/fields';
import { type OtherDataForm, type UserHealthForm, joinConditions } from './health-form';
import { HealthQuestionnaireComponent } from './questionnaire.component';

const { conditions, questions } = TEXTS.auth.healthInformation;
const { pregnant, expectedDate } = TEXTS.wallet.prescription.questions;

async function ask(profile: Partial<UserProfile>, showPregnancyQuestions = false) {
  const known: UserProfile = { language: 'de', basicInsurance: null, ...profile };
  const { store } = setUpApp([], { cachedUserData: known });
  const forms: { user?: UserHealthForm; other?: OtherDataForm } = {};
  const fixture = TestBed.createComponent(HealthQuestionnaireComponent, {
    bindings: [
      inputBinding('showPregnancyQuestions', () => showPregnancyQuestions),
      inputBinding('questionnaireTextForTakingMedication', () => '?'),
      outputBinding<UserHealthForm>('userFormOutput', (form) => (forms.user = form)),
      outputBinding<OtherDataForm>('otherDataFormOutput', (form) => (forms.other = form)),
    ],
  });
  await fixture.whenStable();
  const page = fixture.nativeElement as HTMLElement;
  const box = (label: string) =>
    [...page.querySelectorAll('vylo-checkbox')]
      .find(({ textContent }) => textContent.trim() === label)
      ?.querySelector('input');
  const tick = async (label: string) => {
    box(label)?.click();
    await fixture.whenStable();
  };
  const { user, other } = forms;
  if (!user || !other) throw new Error('No forms were handed over');
  const changeProfile = async (changes: Partial<UserProfile>) => {
    store.dispatch(ProfileActions.loadUserProfileSucceeded({ userProfile: { ...known, ...changes } }));
    await fixture.whenStable();
  };
  return { fixture, page, user, other, box, tick, changeProfile };
}

describe('health questionnaire', () => {
  it('keeps "none of these" and the conditions in step', async () => {
    const { user, box, tick } = await ask({ conditions: 'kidneyDiseases,other' });
    const none = conditions.doNotSufferAnyCondition;
    expect(user.pristine).toBe(true);
    expect(joinConditions(user)).toBe('kidneyDiseases,other');
    expect(box(none)?.checked).toBe(false);

    await tick(none);
    expect(joinConditions(user)).toBe('');
    expect(user.dirty).toBe(true);
    expect(box(conditions.kidneyDiseases)?.checked).toBe(false);

    await tick(conditions.diabetes);
    expect(box(none)?.checked).toBe(false);
    await tick(conditions.diabetes);
    expect(box(none)?.checked).toBe(true);
    expect(joinConditions(user)).toBe('');
    await tick(none);
    expect(joinConditions(user)).toBe(null);
  });

  it('answers nothing by itself', async () => {
    const { page, user, box } = await ask({ conditions: '' }, true);
    expect(page.querySelectorAll('input:checked')).toHaveLength(0);
    expect(box(conditions.doNotSufferAnyCondition)?.checked).toBe(false);
    expect([joinConditions(user), user.value.allergicMedicaments]).toEqual([null, null]);
  });

  it('follows what the profile hears from another device, but for what was answered here', async () => {
    const before = { weight: 60, conditions: 'diabetes', allergicMedicaments: false, takeMedicaments: false };
    const { changeProfile, page, user, tick } = await ask(before);
    typeInto(fieldByLabel(page, questions.howMuchWeight), '61');
    await changeProfile({ ...before, conditions: 'other', allergicMedicaments: true });
    expect(user.value).toMatchObject({ weight: 61, allergicMedicaments: true, takeMedicaments: false });
    expect(joinConditions(user)).toBe('other');

    await tick(conditions.diabetes);
    await changeProfile({ ...before, conditions: 'liverDisease', allergicMedicaments: null });
    expect(user.value.allergicMedicaments).toBe(null);
    expect(joinConditions(user)).toBe('diabetes,liverDisease');
  });

  it.each([
    ['300', '1', true],
    ['1,78', '74', false],
    ['178', '-74', false],
    ['301', '70', false],
    ['', '70', false],
  ])('takes a height of "%s" and a weight of "%s": %s', async (height, weight, isValid) => {
    const { page, user } = await ask({ height: 170, weight: 60 });
    typeInto(fieldByLabel(page, questions.howTall), height);
    typeInto(fieldByLabel(page, questions.howMuchWeight), weight);
    // A baby weighs 7,5 kg, not 75.
    expect(fieldByLabel(page, questions.howMuchWeight)?.inputMode).toBe('decimal');
    expect(user.valid).toBe(isValid);
  });

  it('keeps the date of birth when the answer about a pregnancy changes', async () => {
    expect((await ask({ gender: 'f' })).page.textContent).not.toContain(pregnant);
    TestBed.resetTestingModule();

    const { fixture, page, other } = await ask({ gender: 'f' }, true);
    const [yes, no] = page.querySelectorAll<HTMLElement>(`[aria-label="${pregnant}"] input`);
    yes?.click();
    await fixture.whenStable();
    typeInto(fieldByLabel(page, expectedDate), '01.05.2030');
    no?.click();
    await fixture.whenStable();
    expect(page.textContent).not.toContain(expectedDate);
    expect(other.value).toEqual({ pregnant: false, expectedDateOfBirth: '2030-05-01', breastfeeding: null });
  });
});
