import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { IonContent } from '@ionic/angular/ion-content';
import { CheckboxComponent } from '@vylo/ui/choices/checkbox.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { type Country, CountrySelectorComponent } from '@vylo/ui/pickers/country-selector.component';

@Component({
  selector: 'vylo-debug-country-selector',
  imports: [
    CheckboxComponent,
    CountrySelectorComponent,
    IonContent,
    PageToolbarComponent,
    ReactiveFormsModule,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar
      title="Debug Country Selector"
      defaultHref="/debug/components"
      [ionContent]="content"
    />
    <ion-content #content>
      <main class="flex-layout">
        <vylo-country-selector
          title="Countries"
          label="Countries"
          placeholder="Choose"
          [multiselect]="multiselect()"
          [formControl]="countries"
        />
        <h2>Country Selector options</h2>
        <vylo-checkbox label="multiselect" [checked]="multiselect()" (vyloChange)="multiselect.set($event)" />
      </main>
    </ion-content>
  `,
})
export class DebugCountrySelectorPage {
  protected readonly multiselect = signal(true);
  protected readonly countries = new FormControl<readonly Country[] | Country | null>(null);
}
