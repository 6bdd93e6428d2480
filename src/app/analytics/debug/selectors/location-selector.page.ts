import { JsonPipe } from '@angular/common';
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import type { LocationSearchValue } from '@vylo/core/places/location-search-value';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { TypeaheadLocationComponent } from '@vylo/ui/pickers/typeahead-location.component';

@Component({
  selector: 'vylo-debug-location-selector',
  imports: [JsonPipe, PageFrameComponent, ReactiveFormsModule, TypeaheadLocationComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame largeTitle title="Debug Location Selector" defaultHref="/debug/components">
      <vylo-typeahead-location [formControl]="location" />
      <pre>{{ location.value | json }}</pre>
    </vylo-page-frame>
  `,
})
export class DebugLocationSelectorPage {
  protected readonly location = new FormControl<LocationSearchValue | null>(null);
}
