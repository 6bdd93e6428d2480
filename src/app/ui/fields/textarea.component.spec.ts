import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { TRACKING_EVENT, type UiTrackingEvent } from '@vylo/core/tracking/ui-event-tracking';
import { TEXTS, setUpApp } from '../../../testing/app';
import { typeInto } from '../../../testing/fields';
import { TextareaComponent } from './textarea.component';

const { characterLeft, charactersLeft, charactersRemoved, charactersTooMany, textShortened } =
  TEXTS.common.components.comment;
const left = (characters: number): string => charactersLeft.replace('#characters#', `${characters}`);
const tooMany = (characters: number): string => charactersTooMany.replace('#characters#', `${characters}`);

@Component({
  imports: [ReactiveFormsModule, TextareaComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-textarea
      label="Grund"
      [formControl]="control"
      [textAreaMaxLength]="maxLength()"
      [limitCharacters]="isLimited()"
    />
  `,
})
class FormComponent {
  readonly control = new FormControl('', Validators.maxLength(10));
  readonly maxLength = signal<number | undefined>(10);
  readonly isLimited = signal(false);
}

describe('textarea', () => {
  let fixture: ComponentFixture<FormComponent>;
  let form: FormComponent;
  let field: HTMLTextAreaElement;

  beforeEach(async () => {
    setUpApp();
    fixture = TestBed.createComponent(FormComponent);
    form = fixture.componentInstance;
    await fixture.whenStable();
    field = (fixture.nativeElement as HTMLElement).querySelector('textarea') as HTMLTextAreaElement;
  });

  const below = async (): Promise<string> => {
    await fixture.whenStable();
    const lines = (fixture.nativeElement as HTMLElement).querySelectorAll('p, li');
    return [...lines].map((line) => line.textContent.trim()).join('|');
  };

  it('drops what it may not keep, and says so', async () => {
    typeInto(field, '1/2 <Tab>');
    expect([field.value, form.control.value]).toEqual(['12 Tab', '12 Tab']);
    expect(await below()).toBe(`${left(4)}|${charactersRemoved} < > /`);
    typeInto(field, '12 Tab');
    expect(await below()).toContain(charactersRemoved);
  });

  it('tells analytics neither what was asked nor what people write', () => {
    const seen = vi.fn();
    document.addEventListener(TRACKING_EVENT, seen, { once: true });
    typeInto(field, 'Depression');
    field.dispatchEvent(new Event('blur'));
    expect((seen.mock.lastCall as [CustomEvent<UiTrackingEvent>])[0].detail.schema.label).toBe('answer');
  });

  it('keeps the cursor behind what was typed', () => {
    field.focus();
    typeInto(field, 'ab cd');
    field.value = 'ab/ cd';
    field.setSelectionRange(3, 3);
    field.dispatchEvent(new Event('input'));
    expect([field.value, field.selectionStart]).toEqual(['ab cd', 2]);
  });

  it('leaves a word alone while the keyboard composes it', () => {
    field.value = 'a&';
    field.dispatchEvent(new InputEvent('input', { isComposing: true }));
    expect([field.value, form.control.value]).toEqual(['a&', 'a']);
    field.dispatchEvent(new Event('compositionend'));
    expect(field.value).toBe('a');
  });

  it.each([
    [9, characterLeft],
    [10, left(0)],
    [11, tooMany(1)],
  ])('counts what is left after %s characters', async (length, text) => {
    typeInto(field, 'x'.repeat(length));
    expect(await below()).toMatch(new RegExp(`(^|\\|)${text}(\\||$)`));
  });

  it('counts by the rule of the control when nothing else is set', async () => {
    form.maxLength.set(undefined);
    await fixture.whenStable();
    typeInto(field, 'x'.repeat(12));
    expect(await below()).toContain(tooMany(2));
  });

  it('says when a pasted text lost its end', async () => {
    form.isLimited.set(true);
    await fixture.whenStable();
    const paste = new Event('paste');
    Object.assign(paste, { clipboardData: { getData: () => 'x'.repeat(11) } });
    field.dispatchEvent(paste);
    typeInto(field, 'x'.repeat(10));
    expect(await below()).toContain(textShortened);
    typeInto(field, 'x'.repeat(9));
    expect(await below()).not.toContain(textShortened);
  });
});
