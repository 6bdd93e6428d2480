import { JsonPipe } from '@angular/common';
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { IonContent } from '@ionic/angular/ion-content';
import type { LocationSearchValue } from '@vylo/core/places/location-search-value';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { TypeaheadLocationComponent } from '@vylo/ui/pickers/typeahead-location.component';

@Component({
  selector: 'vylo-debug-location-selector',
  imports: [IonContent, JsonPipe, PageToolbarComponent, ReactiveFormsModule, TypeaheadLocationComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar
      title="Debug Location Selector"
      defaultHref="/debug/components"
      [ionContent]="content"
    />
    <ion-content #content>
      <main class="flex-layout">
        <vylo-typeahead-location [formControl]="location" />
        <pre>{{ location.value | json }}</pre>
      </main>
    </ion-content>
  `,
})
export class DebugLocationSelectorPage {
  protected readonly location = new FormControl<LocationSearchValue | null>(null);
}
