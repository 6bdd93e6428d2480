import { DestroyRef, Directive, afterNextRender, effect, inject, input, signal } from '@angular/core';
import type { IonContent } from '@ionic/angular/ion-content';
import type { ScrollDetail } from '@ionic/core/components';

/** From where on, in pixels, the toolbar shows its line and the page's title. */
const BORDER_FROM = 8;
const TITLE_FROM = 20;

/** On a toolbar's title: the title stands large in the content, and small in the toolbar once that is scrolled away. */
@Directive({
  selector: '[vyloCollapseTitle]',
  host: {
    class: 'collapsed-title',
    '[class.show-collapsed-title]': 'isTitleShown()',
    '[class.show-collapsed-border]': 'isBorderShown() && !hide() && !searchBar()',
    // The large title says it already.
    '[attr.aria-hidden]': '!hide()',
  },
})
export class CollapseTitleDirective {
  private readonly heading = document.createElement('h1');

  readonly ionContent = input.required<IonContent>();
  readonly title = input<string>();
  /** A subtitle follows the large title. */
  readonly subtitle = input(false);
  readonly hide = input(false);
  /** The element around the page's search field: it stays at the top, and its lower line fades in. */
  readonly searchBar = input<HTMLElement>();
  /** The search field has the focus: the large title makes room. */
  readonly collapseSearchFocus = input(false);

  protected readonly isTitleShown = signal(false);
  protected readonly isBorderShown = signal(false);

  constructor() {
    this.heading.className = 'collapsed-search-toolbar';
    const destroyRef = inject(DestroyRef);
    afterNextRender({ write: () => this.start(destroyRef) });
    effect(() => {
      this.heading.textContent = this.title() ?? '';
      this.heading.hidden = this.hide();
      this.heading.style.marginBottom = this.subtitle() ? '1rem' : '';
    });
    effect(() => this.searchBar()?.classList.add('search-bar'));
    effect(() => this.makeRoomForSearch(this.collapseSearchFocus()));
  }

  private start(destroyRef: DestroyRef): void {
    const content = this.ionContent()['el'];
    (content.querySelector('.flex-layout') ?? content).prepend(this.heading);
    content.scrollEvents = true;
    const follow = (event: CustomEvent<ScrollDetail>) => this.follow(event.detail.scrollTop);
    content.addEventListener('ionScroll', follow as EventListener);
    destroyRef.onDestroy(() => content.removeEventListener('ionScroll', follow as EventListener));
  }

  private follow(position: number): void {
    const searchBar = this.searchBar();
    if (searchBar && !this.collapseSearchFocus()) {
      const opacity = Math.min(100, 2 * position);
      searchBar.style.borderColor = `color-mix(in srgb, var(--vylo-color-neutral-60) ${opacity}%, transparent)`;
    }
    if (this.hide() || this.collapseSearchFocus()) return;
    this.isBorderShown.set(position > BORDER_FROM);
    this.isTitleShown.set(position > TITLE_FROM);
  }

  private makeRoomForSearch(isSearching: boolean): void {
    const searchBar = this.searchBar();
    if (isSearching && searchBar) searchBar.style.borderColor = '';
    this.heading.classList.toggle('collapsed-search-toolbar-active', isSearching);
    searchBar?.classList.toggle('collapsed-search-border', isSearching);
    this.isTitleShown.set(isSearching);
  }
}
