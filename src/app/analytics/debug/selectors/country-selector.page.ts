/*
 * Shows the country selector on a page of its own, with a checkbox that switches between choosing
 * one country and choosing several. The checkbox writes the multiselect signal, and the signal
 * feeds both the checkbox and the selector.
 */
import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { CheckboxComponent } from '@vylo/ui/choices/checkbox.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { type Country, CountrySelectorComponent } from '@vylo/ui/pickers/country-selector.component';

@Component({
  selector: 'vylo-debug-country-selector',
  imports: [CheckboxComponent, CountrySelectorComponent, PageFrameComponent, ReactiveFormsModule],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame largeTitle title="Debug Country Selector" defaultHref="/debug/components">
      <vylo-country-selector
        title="Countries"
        label="Countries"
        placeholder="Choose"
        [multiselect]="multiselect()"
        [formControl]="countries"
      />
      <h2>Country Selector options</h2>
      <vylo-checkbox label="multiselect" [checked]="multiselect()" (vyloChange)="multiselect.set($event)" />
    </vylo-page-frame>
  `,
})
export class DebugCountrySelectorPage {
  protected readonly multiselect = signal(true);
  /**
   * Typed for both modes: a list, a single country, or null before a choice. Switching the mode
   * does not reset the control here.
   */
  protected readonly countries = new FormControl<readonly Country[] | Country | null>(null);
}
