import { TestBed } from '@angular/core/testing';
import { Actions } from '@ngrx/effects';
import type { Action } from '@ngrx/store';
import { go } from '@vylo/core/store/core.actions';
import { UnlockedService } from '@vylo/services/public/unlocked.service';
import { TEXTS, servicesOffered, setUpApp } from '../../../testing/app';
import { isDisabled } from '../../../testing/buttons';
import { SymptomcheckerStartPage } from './start.page';

const { checkSymptom, createAccount } = TEXTS.common.actions;

async function setUp(isPreviewMode: boolean) {
  const { store } = setUpApp([], { isPreviewMode });
  store.dispatch(servicesOffered('SYMPTOM_CHECKER'));
  const seen: Action[] = [];
  TestBed.inject(Actions).subscribe((action) => seen.push(action));
  const fixture = TestBed.createComponent(SymptomcheckerStartPage);
  await fixture.whenStable();
  const page = fixture.nativeElement as HTMLElement;
  const button = () => page.querySelector<HTMLButtonElement>('ion-footer button');
  const agree = async () => {
    page.querySelector<HTMLInputElement>('input[type=checkbox]')?.click();
    await fixture.whenStable();
  };
  const hasGoneOn = () => seen.some(({ type }) => type === go.type);
  return { agree, button, fixture, hasGoneOn, page };
}

describe('start of the symptom checker', () => {
  it('wants consent of those who have an account', async () => {
    const { agree, button } = await setUp(false);
    expect(button()?.textContent).toContain(checkSymptom);
    expect(isDisabled(button())).toBe(true);
    await agree();
    expect(isDisabled(button())).toBe(false);
    await agree();
    expect(isDisabled(button())).toBe(true);
  });

  it('offers guests an account, and does not carry on without consent', async () => {
    const { button, fixture, hasGoneOn, page } = await setUp(true);
    expect(page.querySelector('vylo-legal-agreement')).toBeNull();
    expect(button()?.textContent).toContain(createAccount);
    expect(isDisabled(button())).toBe(false);
    TestBed.inject(UnlockedService).element.set({ service: 'Symptomchecker' });
    await fixture.whenStable();
    expect(hasGoneOn()).toBe(false);
  });
});
