import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { setUpApp } from '../../../../testing/app';
import { ChipSelectorComponent } from './chip-selector.component';
import { ChipComponent } from './chip.component';

@Component({
  imports: [ChipComponent, ChipSelectorComponent, ReactiveFormsModule],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-chip-selector [chips]="labels" [formControl]="control" [readOnly]="isReadOnly()" />
    <vylo-chip label="Zürich" dismissible (chipClick)="seen('click')" (dismiss)="seen('dismiss')" />
  `,
})
class FormComponent {
  readonly labels = ['a', 'b', 'c'].map((id) => ({ id, name: id.toUpperCase(), color: '#ffffff' }));
  readonly control = new FormControl<string[] | null>(null);
  readonly isReadOnly = signal(false);
  readonly seen = vi.fn();
}

describe('chips', () => {
  it('are picked in the order of the taps, and only one thing happens at a tap', async () => {
    setUpApp();
    const fixture = TestBed.createComponent(FormComponent);
    await fixture.whenStable();
    const { control, isReadOnly, seen } = fixture.componentInstance;
    const buttons = [...(fixture.nativeElement as HTMLElement).querySelectorAll('button')];
    const tap = (...names: string[]) =>
      names.forEach((name) => buttons.find((button) => button.textContent.trim() === name)?.click());

    tap('C', 'A', 'B', 'A');
    expect(control.value).toEqual(['c', 'b']);
    isReadOnly.set(true);
    await fixture.whenStable();
    tap('C');
    expect(control.value).toEqual(['c', 'b']);

    buttons.at(-1)?.click();
    tap('Zürich');
    expect(seen.mock.calls).toEqual([['dismiss'], ['click']]);
  });
});
