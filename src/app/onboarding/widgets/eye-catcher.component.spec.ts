import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { EyeCatcherType } from '@vylo/onboarding/public/upgrade-flow';
import { TEXTS, setUpApp } from '../../../testing/app';
import { EyeCatcherComponent } from './eye-catcher.component';
import { getEyeCatcherConfig } from './eye-catcher-config';

const texts = TEXTS.vyloPlus.eyeCatcher;

it.each([
  [EyeCatcherType.CONFIRM_EMAIL, [texts.CONFIRM_EMAIL.title, texts.CONFIRM_EMAIL.subtitle], 2],
  [EyeCatcherType.COMPLETE_PROFILE, [texts.COMPLETE_PROFILE.title], 1],
  [
    EyeCatcherType.NEW_YEAR_CONFIRM_INSURER,
    [`Ihre Krankenkasse ${new Date().getFullYear()}`, texts.NEW_YEAR_CONFIRM_INSURER.subtitle],
    1,
  ],
])('the card for %s says %j', async (type, lines, icons) => {
  setUpApp();
  const fixture = TestBed.createComponent(EyeCatcherComponent, {
    bindings: [inputBinding('eyeCatcherConfig', () => getEyeCatcherConfig(type))],
  });
  await fixture.whenStable();
  const card = fixture.nativeElement as HTMLElement;
  expect([...card.querySelectorAll('strong, .subtitle')].map((line) => line.textContent.trim())).toEqual(
    lines,
  );
  expect(card.querySelectorAll('vylo-icon').length).toBe(icons);
});
