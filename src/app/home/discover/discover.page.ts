import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, effect, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import type { ViewWillEnter } from '@ionic/angular/common';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { Store } from '@ngrx/store';
import { trackUiEvent } from '@vylo/core/tracking/ui-event-tracking';
import { CmsLocale } from '@vylo/core/content/cms';
import { logger } from '@vylo/core/logger/logger';
import { PlaceholderPipe } from '@vylo/core/texts/placeholder.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { selectLanguage } from '@vylo/profile/public/profile.selectors';
import { SearchbarComponent } from '@vylo/ui/fields/searchbar.component';
import { IconComponent } from '@vylo/ui/icon/icon.component';
import { ListItemComponent } from '@vylo/ui/lists/list-item.component';
import { EmergencyLineComponent } from '@vylo/ui/notices/emergency-line.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { debounceTime } from 'rxjs/operators';
import { TabToolbarComponent } from '../widgets/tab-toolbar.component';
import { DiscoverStore } from './discover.store';
import type { SearchEntry } from './search-entry';

/** Milliseconds without typing after which a search counts. */
const TYPING_PAUSE = 500;

/** A search over all that the app can do. */
@Component({
  selector: 'vylo-discover',
  imports: [
    EmergencyLineComponent,
    IconComponent,
    IonContent,
    IonHeader,
    IonToolbar,
    ListItemComponent,
    NoticeComponent,
    NgTemplateOutlet,
    PlaceholderPipe,
    ReactiveFormsModule,
    SearchbarComponent,
    TabToolbarComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './discover.page.html',
  styleUrl: './discover.page.scss',
})
export class DiscoverPage implements ViewWillEnter {
  private readonly router = inject(Router);
  private readonly store = inject(Store);
  private readonly language = this.store.selectSignal(selectLanguage);

  protected readonly search = inject(DiscoverStore);
  protected readonly texts = injectTexts();
  protected readonly term = new FormControl(this.search.searchTerm(), { nonNullable: true });

  protected readonly heading = computed(() => {
    const { subtitle, subtitle2 } = this.texts().layout.discover;
    if (this.search.searchTerm()) return subtitle2;
    return this.search.selectedItem()?.action ?? subtitle;
  });

  constructor() {
    effect(() => this.load());
    effect(() => {
      if (!this.search.searchTerm()) this.term.setValue('', { emitEvent: false });
    });
    const typed$ = this.term.valueChanges.pipe(takeUntilDestroyed());
    typed$.subscribe((term) => this.search.searchTerm.set(term));
    typed$.pipe(debounceTime(TYPING_PAUSE)).subscribe((term) =>
      trackUiEvent({
        element: null,
        schema: {
          trigger: 'select',
          label: 'discover',
          component: 'search',
          component_event: 'search_initiate',
          options: { search_text: term.trim() ? 'discover_term' : null },
        },
      }),
    );
  }

  ionViewWillEnter(): void {
    this.store.dispatch(LayoutActions.discoverPageEntered());
  }

  protected load(): void {
    this.search.loadSearchIndex(CmsLocale[this.language() ?? 'de']);
  }

  protected resetSearch(): void {
    this.search.reset();
  }

  protected onClickItem(entry: SearchEntry): void {
    this.track(entry);
    if (entry.subItems.length > 0) this.search.selectedItem.set(entry);
    else void this.open(entry);
  }

  private async open(entry: SearchEntry): Promise<void> {
    const { routerLink, queryParams } = entry;
    const isOpen = routerLink && (await this.router.navigate([routerLink], { queryParams }));
    if (!isOpen) logger.error('navigation failed', entry);
  }

  private track(entry: SearchEntry): void {
    const entries = this.search.entries();
    trackUiEvent({
      element: null,
      schema: {
        trigger: 'select',
        label: 'discover',
        component: 'search',
        component_event: 'search_result_select',
        options: { results_total: entries.length, result_position: entries.indexOf(entry) + 1 },
      },
      businessObjects: [{ entity_id: entry.id, entity_type: 'contentful_search_entry' }],
    });
  }
}
