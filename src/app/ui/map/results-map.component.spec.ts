import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { PagedResult } from '@vylo/core/request/page';
import {
  type RequestState,
  initialRequestState,
  requestFailed,
  requestSucceeded,
} from '@vylo/core/request/request-state';
import { ResultDirective } from '@vylo/ui/lists/result.directive';
import { TEXTS, setUpApp } from '../../../testing/app';
import { CREATE_MAP } from './create-map';
import type { MapView } from './map-view';
import { ResultsMapComponent } from './results-map.component';

const at = (latitude: number, ...ids: string[]) =>
  ids.map((id) => ({ id, location: { latitude, longitude: 8 } }));
const page = (totalElements: number, omittedResults = 0): PagedResult => ({
  page: { number: 0, size: 5, totalElements },
  metadata: { totalIncludingOmitted: totalElements + omittedResults, omittedResults },
});
const initial = initialRequestState<PagedResult | null>(null);

@Component({
  imports: [ResultDirective, ResultsMapComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-results-map
      searchLink="/search"
      listLink="/list"
      [search]="search()"
      (moreClicked)="asked.set(true)"
    >
      <p *vyloResult="let result of results()" class="card">{{ result.id }}</p>
    </vylo-results-map>
  `,
})
class HostComponent {
  readonly search = signal<RequestState<PagedResult | null>>(requestSucceeded(initial, page(9)));
  readonly results = signal([...at(46, 'a', 'b', 'c'), ...at(47, 'd'), { id: 'nowhere', location: null }]);
  readonly asked = signal(false);
}

describe('results on a map', () => {
  async function open() {
    vi.useFakeTimers();
    let tap: (tap: { markerId: string }) => void = () => undefined;
    const map: MapView = {
      addMarkers: async (icons) => icons.map(({ coordinate }) => String(coordinate.lat)),
      removeMarkers: async () => undefined,
      setCamera: async () => undefined,
      setOnMarkerClickListener: async (listener) => void (tap = listener),
      destroy: async () => undefined,
    };
    setUpApp([{ provide: CREATE_MAP, useValue: async () => map }]);
    const fixture = TestBed.createComponent(HostComponent);
    const element = fixture.nativeElement as HTMLElement;
    const settle = () => vi.advanceTimersByTimeAsync(400);
    await settle();
    return {
      host: fixture.componentInstance,
      settle,
      text: () => element.querySelector('.sheet')?.textContent.replace(/\s+/g, ' ').trim(),
      cards: () => [...element.querySelectorAll('.card')].map(({ textContent }) => textContent),
      tapAt: async (latitude: number) => {
        tap({ markerId: String(latitude) });
        await settle();
      },
      pull: async (way: number) => {
        const handle = element.querySelector<HTMLElement>('vylo-sheet-handle');
        if (handle) handle.setPointerCapture = () => undefined;
        for (const [type, clientY] of Object.entries({
          pointerdown: 100,
          pointermove: 100 + way,
          pointerup: 100 + way,
        }))
          handle?.dispatchEvent(new MouseEvent(type, { clientY }));
        await settle();
      },
      press: async (name: string) => {
        element.querySelector<HTMLElement>(`[aria-label="${name}"]`)?.click();
        await settle();
      },
    };
  }
  const { map, actions, error, messages } = { ...TEXTS.common };

  it('shows all that is at the place that was tapped, as often as it is tapped', async () => {
    const { cards, press, tapAt, text } = await open();
    expect(text()).toContain('Treffer: 5, Orte: 2');
    await tapAt(46);
    expect(cards()).toEqual(['a', 'b', 'c']);
    await press(map.nextResult);
    expect(text()).toContain('2 / 3');
    await tapAt(47);
    expect(cards()).toEqual(['d']);
    expect(text()).not.toContain('/');
    await press(actions.close);
    expect(cards()).toEqual([]);
    await tapAt(47);
    expect(cards()).toEqual(['d']);
  });

  it('is pulled down and up again, and another place brings it back', async () => {
    const { cards, pull, tapAt } = await open();
    await tapAt(46);
    await pull(10);
    expect(cards()).toHaveLength(3);
    await pull(60);
    expect(cards()).toEqual([]);
    await pull(-60);
    expect(cards()).toHaveLength(3);
    await pull(60);
    await tapAt(47);
    expect(cards()).toEqual(['d']);
  });

  it('leads on, whether there is more, too much or no connection', async () => {
    const { host, settle, text } = await open();
    expect(text()).toContain(`${actions.loadMore} (9)`);
    host.search.set(requestSucceeded(initial, page(5, 20)));
    await settle();
    expect(text()).toContain(messages.maximumHitsShort.replace('#maxHits#', '5'));
    expect(text()).toContain(actions.refineSearch);
    host.search.set(requestFailed(initial));
    await settle();
    expect(text()).toBe(`${error.dataLoadingError} ${actions.refineSearch}`);
  });
});
