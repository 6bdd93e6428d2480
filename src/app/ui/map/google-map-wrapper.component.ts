import {
  CUSTOM_ELEMENTS_SCHEMA,
  ChangeDetectionStrategy,
  Component,
  type ElementRef,
  type OnDestroy,
  ViewEncapsulation,
  afterNextRender,
  computed,
  effect,
  inject,
  input,
  output,
  viewChild,
} from '@angular/core';
import { PLATFORM } from '@vylo/core/device/platform';
import { CREATE_MAP } from './create-map';
import { fitCamera } from './fit-camera';
import { keepUnzoomed } from './keep-unzoomed';
import { type MapMarker, type MapPin, MapPins, attempt } from './map-pins';
import type { MapView } from './map-view';

/** Milliseconds. The phone draws its map where the element is, so the page has to be in place. */
const PAGE_ARRIVES = 300;

/** A map with a pin for each place, all over the screen. On a phone it lies behind the page. */
@Component({
  selector: 'vylo-google-map-wrapper',
  template: '<capacitor-google-map #element />',
  styleUrl: './google-map-wrapper.component.scss',
  // The map brings elements of its own.
  encapsulation: ViewEncapsulation.None,
  schemas: [CUSTOM_ELEMENTS_SCHEMA],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GoogleMapWrapperComponent<M extends MapMarker> implements OnDestroy {
  private readonly createMap = inject(CREATE_MAP);
  private readonly element = viewChild.required<ElementRef<HTMLElement>>('element');

  /** A list with the same ids in the same order counts as the same. */
  readonly markers = input<readonly M[]>([]);
  readonly currentLocation = input<{ lat: number; lon: number } | null>();

  readonly markerClicked = output<MapPin<M>>();
  /** False when the map is gone again. */
  readonly mapReady = output<boolean>();
  /** There will be no map: show another way to the places. */
  readonly mapFailed = output();

  private readonly markersHash = computed(() =>
    this.markers()
      .map(({ id }) => id)
      .join('|'),
  );
  private readonly coordinate = computed(() => {
    const location = this.currentLocation();
    return location ? { lat: location.lat, lng: location.lon } : null;
  });

  private map?: MapView;
  private pins?: MapPins<M>;
  private isDestroyed = false;
  private creation?: ReturnType<typeof setTimeout>;
  private lastStep: Promise<void> = Promise.resolve();

  constructor() {
    const platform = inject(PLATFORM);
    afterNextRender(() => {
      const map = this.element().nativeElement;
      if (platform !== 'web') map.closest('ion-content')?.style.setProperty('--background', 'none');
      if (platform === 'android') keepUnzoomed(map);
      this.creation = setTimeout(() => this.next(() => this.create()), PAGE_ARRIVES);
    });
    effect(() => {
      this.markersHash();
      void this.next(() => this.showMarkers());
    });
    effect(() => {
      const coordinate = this.coordinate();
      void this.next(() => this.pins?.showCurrentLocation(coordinate));
    });
  }

  ngOnDestroy(): void {
    this.isDestroyed = true;
    clearTimeout(this.creation);
    if (this.pins) this.mapReady.emit(false);
    void this.next(() => attempt('destroy google map', () => this.map?.destroy()));
  }

  /** No pin is highlighted any more. */
  clearSelectedMarker(): Promise<void> {
    return this.next(() => this.pins?.clearSelection());
  }

  private async create(): Promise<void> {
    const element = this.element().nativeElement;
    const camera = fitCamera(this.markers().map(({ coordinate }) => coordinate));
    this.map = await attempt('create google map', () => this.createMap(element, camera));
    // Whoever has left meanwhile has the map destroyed in the next step.
    if (this.isDestroyed) return;
    if (!this.map) return this.mapFailed.emit();
    const { map } = this;
    this.pins = new MapPins(map);
    await attempt('set marker click listener', () =>
      map.setOnMarkerClickListener(({ markerId }) => this.next(() => this.select(markerId))),
    );
    await this.pins.show(this.markers());
    await this.pins.showCurrentLocation(this.coordinate());
    if (!this.isDestroyed) this.mapReady.emit(true);
  }

  private async showMarkers(): Promise<void> {
    await this.pins?.show(this.markers());
    await this.pins?.moveCameraTo(this.markers());
  }

  private async select(markerId: string): Promise<void> {
    const pin = await this.pins?.select(markerId);
    if (pin && !this.isDestroyed) this.markerClicked.emit(pin);
  }

  /** Maps answer late and people tap quickly: one change after the other. */
  private next(step: () => Promise<void> | undefined): Promise<void> {
    this.lastStep = this.lastStep.then(step);
    return this.lastStep;
  }
}
