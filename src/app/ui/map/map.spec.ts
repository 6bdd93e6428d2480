import { inputBinding, outputBinding, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { logger } from '@vylo/core/logger/logger';
import { setUpApp } from '../../../testing/app';
import { CREATE_MAP } from './create-map';
import { fitCamera } from './fit-camera';
import { GoogleMapWrapperComponent } from './google-map-wrapper.component';
import type { MapMarker } from './map-pins';
import type { MapView, PlacedIcon } from './map-view';

describe('camera', () => {
  const square = (south: number, west: number, side: number) => [
    { lat: south, lng: west },
    { lat: south + side, lng: west + side },
  ];
  it.each([
    ['one place', [{ lat: 47, lng: 8 }], 17],
    ['neighbours', square(47, 8, 0.01), 14],
    ['a town', square(47, 8, 0.1), 11],
    ['the country', [], 6],
  ])('is as close to %s as it can', (_, places, zoom) => {
    expect(fitCamera(places).zoom).toBe(zoom);
  });
});

/** A map that answers late, as a phone's does. */
class SlowMap implements MapView {
  readonly icons = new Map<string, PlacedIcon>();
  private count = 0;
  isDestroyed = false;
  calls = 0;
  tap: (tap: { markerId: string }) => void = () => undefined;

  private async answer(): Promise<void> {
    this.calls++;
    await Promise.resolve();
  }
  async addMarkers(icons: PlacedIcon[]): Promise<string[]> {
    await this.answer();
    const ids = icons.map(() => String(++this.count));
    ids.forEach((id, index) => this.icons.set(id, icons[index] as PlacedIcon));
    return ids;
  }
  async removeMarkers(ids: string[]): Promise<void> {
    await this.answer();
    ids.forEach((id) => this.icons.delete(id));
  }
  setCamera = (): Promise<void> => this.answer();
  async setOnMarkerClickListener(listener: typeof this.tap): Promise<void> {
    this.tap = listener;
  }
  async destroy(): Promise<void> {
    this.isDestroyed = true;
  }

  /** The name of the icon on each latitude. */
  get shown(): string[] {
    return [...this.icons.values()]
      .map(({ coordinate, iconUrl }) => `${coordinate.lat} ${/([\w-]+)\.png/.exec(iconUrl)?.[1]}`)
      .sort();
  }
  tapAt(latitude: number): void {
    const [markerId] = [...this.icons].find(([, { coordinate }]) => coordinate.lat === latitude) ?? [];
    if (markerId) this.tap({ markerId });
  }
}

describe('map', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  const places = (...latitudes: number[]): MapMarker[] =>
    latitudes.map((lat) => ({ id: `place ${lat}`, coordinate: { lat, lng: 8 } }));

  const show = (createMap: () => Promise<MapView>) => {
    setUpApp([{ provide: CREATE_MAP, useValue: createMap }]);
    const markers = signal(places(46, 47));
    const location = signal<{ lat: number; lon: number } | null>({ lat: 45, lon: 8 });
    const told: unknown[] = [];
    const fixture = TestBed.createComponent(GoogleMapWrapperComponent, {
      bindings: [
        inputBinding('markers', markers),
        inputBinding('currentLocation', location),
        outputBinding<MapMarker>('markerClicked', ({ id }) => told.push(id)),
        outputBinding<boolean>('mapReady', (isReady) => told.push(isReady)),
        outputBinding('mapFailed', () => told.push('failed')),
      ],
    });
    const settle = () => vi.advanceTimersByTimeAsync(400);
    return { fixture, markers, location, told, settle };
  };

  it('highlights the place that was tapped last, however quick the taps and changes come', async () => {
    const map = new SlowMap();
    const { fixture, markers, location, told, settle } = show(async () => map);
    await settle();
    expect(told).toEqual([true]);
    expect(map.shown).toEqual(['45 current-position', '46 poi', '47 poi']);

    map.tapAt(45);
    map.tapAt(46);
    map.tapAt(46);
    map.tapAt(47);
    markers.set(places(47, 48));
    location.set({ lat: 44, lon: 8 });
    await settle();
    expect(told).toEqual([true, 'place 46', 'place 47']);
    expect(map.shown).toEqual(['44 current-position', '47 poi-selected', '48 poi']);

    const { calls } = map;
    markers.set(places(47, 48));
    await settle();
    expect(map.calls).toBe(calls);

    await fixture.componentInstance.clearSelectedMarker();
    map.tapAt(47);
    markers.set(places(48));
    await settle();
    markers.set(places(47));
    location.set(null);
    await settle();
    expect(told.at(-1)).toBe('place 47');
    expect(map.shown).toEqual(['47 poi']);

    fixture.destroy();
    await settle();
    expect(told.at(-1)).toBe(false);
    expect(map.isDestroyed).toBe(true);
  });

  it('says when it cannot be shown', async () => {
    vi.spyOn(logger, 'error').mockReturnValue();
    const { told, settle } = show(() => Promise.reject(new Error('offline')));
    await settle();
    expect(told).toEqual(['failed']);
  });

  it('leaves no map behind when the user is gone before it is there', async () => {
    const map = new SlowMap();
    const { fixture, told, settle } = show(
      () => new Promise((resolve) => setTimeout(() => resolve(map), 1000)),
    );
    await settle();
    fixture.destroy();
    await vi.advanceTimersByTimeAsync(1000);
    expect(map.isDestroyed).toBe(true);
    expect(told).toEqual([]);
  });
});
