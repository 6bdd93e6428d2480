import { inputBinding, outputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { TRACKING_EVENT, type UiTrackingEvent } from '@vylo/core/tracking/ui-event-tracking';
import { TEXTS, setUpApp } from '../../../testing/app';
import { typeInto } from '../../../testing/fields';
import type { ChatAnswer } from '../public/chat-item';
import { SymptomSearchComponent } from './symptom-search.component';

const headache: ChatAnswer = { code: 'h1', text: 'Kopfschmerzen', data: { synonyms: ['Migräne'] } };

describe('search field for symptoms', () => {
  it('finds what was typed, lets choose it once, and tells nobody', async () => {
    const sent: unknown[] = [];
    const remember = (event: Event) => sent.push((event as CustomEvent<UiTrackingEvent>).detail.schema);
    document.addEventListener(TRACKING_EVENT, remember);
    onTestFinished(() => document.removeEventListener(TRACKING_EVENT, remember));
    setUpApp();
    const chosen = vi.fn();
    const fixture = TestBed.createComponent(SymptomSearchComponent, {
      bindings: [inputBinding('symptoms', () => [headache]), outputBinding('chosen', chosen)],
    });
    await fixture.whenStable();
    const element = fixture.nativeElement as HTMLElement;
    const row = () => element.querySelector<HTMLElement>('vylo-list-item button');
    const type = (text: string) => typeInto(element.querySelector('input'), text);
    // Some type there that they want to die.
    const expectHelp = () => expect(element.querySelector('a[href="tel:143"]')).not.toBeNull();

    type('mi');
    type('migr');
    await vi.waitFor(() => expect(row()?.textContent).toMatch(/Kopfschmerzen\s*Migräne/));
    expectHelp();
    row()?.click();
    row()?.click();
    expect(chosen).toHaveBeenCalledExactlyOnceWith(headache);
    expect(sent.length).toBeGreaterThan(0);
    expect(JSON.stringify(sent)).not.toMatch(/migr|kopf/i);

    type('migrx');
    await vi.waitFor(() =>
      expect(element.textContent).toContain(TEXTS.symptomchecker.questions.mainSymptomNotFound),
    );
    expectHelp();
    type('');
    await fixture.whenStable();
    expect(element.textContent.trim()).toBe('');

    // The same word again, at once.
    type('migrx');
    await vi.waitFor(() => expect(element.textContent.trim()).not.toBe(''));
    type('');
    type('migrx');
    await vi.waitFor(() => expect(element.textContent.trim()).not.toBe(''));
  });

  it('says so when it doesn’t list all', async () => {
    setUpApp();
    const symptoms = Array.from({ length: 11 }, (_, index) => ({
      code: `${index}`,
      text: `Douleur ${index}`,
    }));
    const fixture = TestBed.createComponent(SymptomSearchComponent, {
      bindings: [inputBinding('symptoms', () => symptoms)],
    });
    await fixture.whenStable();
    const element = fixture.nativeElement as HTMLElement;
    const { moreSymptoms } = TEXTS.symptomchecker.questions;

    typeInto(element.querySelector('input'), 'douleur');
    await vi.waitFor(() => expect(element.textContent).toContain(moreSymptoms));
    expect(element.querySelectorAll('vylo-list-item')).toHaveLength(10);
    typeInto(element.querySelector('input'), 'douleur 1');
    await vi.waitFor(() => expect(element.querySelectorAll('vylo-list-item')).toHaveLength(2));
    expect(element.textContent).not.toContain(moreSymptoms);
  });
});
