import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { GoogleMapWrapperComponent } from '@vylo/ui/map/google-map-wrapper.component';

const PRACTICES = [
  { id: 'Bern', coordinate: { lat: 46.948, lng: 7.447 } },
  { id: 'Köniz', coordinate: { lat: 46.924, lng: 7.415 } },
  { id: 'Muri', coordinate: { lat: 46.931, lng: 7.487 } },
  { id: 'Zürich', coordinate: { lat: 47.377, lng: 8.54 } },
];

@Component({
  selector: 'vylo-debug-map',
  imports: [ButtonComponent, GoogleMapWrapperComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <h2>Map</h2>
    <!-- The map is as large as the screen: its middle shows. -->
    <div class="window">
      <vylo-google-map-wrapper
        #map
        [markers]="practices()"
        [currentLocation]="{ lat: 46.94, lon: 7.43 }"
        (markerClicked)="chosen.set($event.id)"
      />
    </div>
    <div class="row">
      <vylo-button
        type="other"
        size="small"
        expand="inline"
        buttonText="clear"
        (buttonClick)="map.clearSelectedMarker()"
      />
      <vylo-button
        type="other"
        size="small"
        expand="inline"
        buttonText="more places"
        (buttonClick)="practices.set(all)"
      />
      <output>{{ chosen() }}</output>
    </div>
  `,
  styleUrl: './debug-section.scss',
  styles: `
    .window {
      position: relative;
      height: 20rem;
      margin-inline: calc(-1 * var(--vylo-page-padding));
      overflow: hidden;
    }

    vylo-google-map-wrapper {
      position: absolute;
      top: calc(10rem - 50vh);
    }
  `,
  host: { class: 'stack' },
})
export class DebugMapComponent {
  protected readonly all = PRACTICES;
  protected readonly practices = signal(PRACTICES.slice(0, 3));
  protected readonly chosen = signal('');
}
