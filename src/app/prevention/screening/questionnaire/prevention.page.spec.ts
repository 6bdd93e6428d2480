import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Actions } from '@ngrx/effects';
import type { Action } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { back, notifyError } from '@vylo/core/store/core.actions';
import rules from '../../../../assets/prevention/rules.dmn' with { loader: 'text' };
import { TEXTS, servicesOffered, setUpApp } from '../../../../testing/app';
import { pressBack } from '../../../../testing/back-button';
import { isDisabled } from '../../../../testing/buttons';
import { typeInto } from '../../../../testing/fields';
import { PreventionActions } from '../../public/prevention.actions';
import { selectAssessment } from '../../public/prevention.store';
import { PreventionModule } from '../prevention.module';
import { PreventionPage } from './prevention.page';

const { answer, question, result, secondOpinion } = TEXTS.prevention;
const { no, next, yes } = TEXTS.common.actions;
const bornAt = (age: number) => `${new Date().getFullYear() - age - 1}-07-01`;
const LUCA = { name: 'Luca Meier', gender: 'm', forOther: false } as const;
const ROSA = { name: '', gender: 'f', forOther: true } as const;

async function setUp(person: typeof LUCA | typeof ROSA, age: number) {
  vi.spyOn(logger, 'error').mockReturnValue();
  vi.spyOn(logger, 'warn').mockReturnValue();
  const { store } = setUpApp([importProvidersFrom(PreventionModule)]);
  store.dispatch(servicesOffered('PREVENTIVE_CARE'));
  const seen: Action[] = [];
  TestBed.inject(Actions).subscribe((action) => seen.push(action));
  store.dispatch(PreventionActions.setPatientData({ ...person, birthdate: bornAt(age) }));
  const fixture = TestBed.createComponent(PreventionPage);
  fixture.componentInstance.ionViewWillEnter();
  await fixture.whenStable();
  const page = fixture.nativeElement as HTMLElement;
  const backend = TestBed.inject(HttpTestingController);
  const button = (name: string) => page.querySelector<HTMLButtonElement>(`button[aria-label="${name}"]`);
  const tap = async (name: string) => {
    button(name)?.click();
    await fixture.whenStable();
  };
  const asked = () => page.querySelector('h1')?.textContent;
  return {
    asked,
    assessment: store.selectSignal(selectAssessment),
    button,
    fixture,
    headings: () => [...page.querySelectorAll('h1, h2')].map(({ textContent }) => textContent),
    page,
    rulesFile: () => backend.expectOne(({ url }) => url.includes('rules.dmn')),
    seen,
    tap,
    async decide() {
      const before = asked();
      backend.expectOne(({ url }) => url.includes('rules.dmn')).flush(rules);
      await expect.poll(() => asked() !== undefined && asked() !== before).toBe(true);
    },
    async enter(value: string) {
      const field = page.querySelector<HTMLInputElement>('vylo-input input');
      if (field) typeInto(field, value);
      await fixture.whenStable();
    },
  };
}

describe('the questions about prevention', () => {
  it('take a height in centimetres, and remember it with the wish not to save it', async () => {
    const { asked, assessment, button, decide, enter, page, seen, tap } = await setUp(LUCA, 30);
    await tap(answer.moreQuestions);
    await decide();
    expect(asked()).toBe(question.height);
    for (const [height, isAccepted] of [
      ['', false],
      ['1.80', false],
      ['301', false],
      ['300', true],
    ] as const) {
      await enter(height);
      expect([height, isDisabled(button(next))]).toEqual([height, !isAccepted]);
    }
    await enter('180');
    const saveInProfile = () => page.querySelector<HTMLInputElement>('vylo-checkbox input');
    expect(saveInProfile()?.checked).toBe(true);
    saveInProfile()?.click();
    await tap(next);
    expect(asked()).toBe(question.weight);

    await tap(TEXTS.common.actions.back);
    expect(page.querySelector<HTMLInputElement>('vylo-input input')?.value).toBe('180');
    expect(saveInProfile()?.checked).toBe(false);
    await tap(next);
    expect(assessment().height).toBe(180);
    expect(seen.some(({ type }) => type === PreventionActions.profilePropertiesUpdated.type)).toBe(false);
  });

  it('speak of somebody else, whose height belongs in no profile', async () => {
    const { asked, decide, enter, page, tap } = await setUp(ROSA, 60);
    await tap(answer.moreQuestions);
    await decide();
    expect(asked()).toBe(question.heightForOther);
    expect(page.querySelector('vylo-checkbox')).toBeNull();
    await enter('160');
    await tap(next);
    await enter('60');
    await tap(next);
    expect(asked()).toBe(question.smokeForOther);
    await tap(yes);
    await tap(no);
    pressBack();
    await expect.poll(asked).toBe(question.highBloodForOther);
  });

  it('wait for the rules, and are asked again without them', async () => {
    const { asked, headings, rulesFile, seen, tap } = await setUp(LUCA, 30);
    await tap(answer.showRecommendation);
    expect(headings()).toEqual([TEXTS.common.messages.loading]);
    rulesFile().flush('', { status: 404, statusText: 'Gone' });
    await expect.poll(asked).toBe(question.recommendation);
    expect(seen).toContainEqual(notifyError({ message: TEXTS.common.error.actionFailed }));

    await tap(answer.showRecommendation);
    const late = rulesFile();
    await tap(TEXTS.common.actions.back);
    expect([late.cancelled, asked()]).toEqual([true, question.recommendation]);
    await tap(TEXTS.common.actions.back);
    expect(seen.at(-1)).toEqual(back());
  });

  it('end in a result by age and sex, and offer to go on', async () => {
    const { button, decide, headings, page, tap } = await setUp(LUCA, 55);
    await tap(answer.showRecommendation);
    await decide();
    expect(headings()).toEqual(
      expect.arrayContaining([result.unspecific.title, result.title.recommended, result.title.controversial]),
    );
    expect(headings()).not.toContain(result.title.identifiedRiskFactors);
    expect(page.textContent).toContain('Empfehlung für Luca Meier');
    expect(page.querySelector('#controversial_glaucoma')).not.toBeNull();
    for (const name of [secondOpinion.title, result.answerMoreQuestion]) expect(button(name)).not.toBeNull();
  });

  it('have nothing to recommend to children, and say so', async () => {
    const { button, decide, page, tap } = await setUp(ROSA, 8);
    await tap(answer.showRecommendation);
    await decide();
    expect(page.textContent).toContain(result.nothingRecommended);
    expect(button(result.answerMoreQuestion)).toBeNull();
  });
});
