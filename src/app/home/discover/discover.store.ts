import { Injectable, computed, inject, signal } from '@angular/core';
import { Store } from '@ngrx/store';
import type { CmsLocale } from '@vylo/core/content/cms';
import { logger } from '@vylo/core/logger/logger';
import { selectAccountId } from '@vylo/identity/public/shared-auth.store';
import type { LayoutKey } from '@vylo/services/public/service-definition';
import type { ServiceName } from '@vylo/services/public/service-feature-registry';
import { ServiceRepoService } from '@vylo/services/public/service-repo.service';
import { selectOfferedServices } from '@vylo/services/public/service-selectors';
import { Subject, of } from 'rxjs';
import { catchError, filter, pairwise, switchMap } from 'rxjs/operators';
import { type SearchEntry, childrenOf, recommendationsOf, searchEntries } from './search-entry';
import { SearchEntryRepository } from './search-entry.repository';

/** Services that search on their own. Those with a page for it take over what was typed. */
const FORWARD_SEARCHES: readonly { id: string; layoutKey: LayoutKey; searchUrl?: string }[] = [
  { id: 'MEDIFINDER', layoutKey: 'MEDICATION', searchUrl: '/medifinder' },
  {
    id: 'MEDICAL_CONDITIONS',
    layoutKey: 'MEDICAL_CONDITIONS',
    searchUrl: '/medical-condition/dashboard/common',
  },
  { id: 'HOME_REMEDIES', layoutKey: 'HOME_REMEDIES', searchUrl: '/lexikon/hausmittel/home/top' },
  { id: 'DOCTORS', layoutKey: 'DOCTOR_SEARCH' },
  { id: 'PHARMACIES', layoutKey: 'PHARMACY_SEARCH' },
];

/** What the user looks for, and what the app has for it. Lives as long as the app, so that the way back finds it again. */
@Injectable({ providedIn: 'root' })
export class DiscoverStore {
  private readonly repository = inject(SearchEntryRepository);
  private readonly services = inject(ServiceRepoService);
  private readonly store = inject(Store);
  private readonly offered = this.store.selectSignal(selectOfferedServices);
  private readonly requests = new Subject<CmsLocale>();
  private readonly catalogue = signal<readonly SearchEntry[]>([]);
  private readonly hasFailed = signal(false);

  readonly searchTerm = signal('');
  readonly selectedItem = signal<SearchEntry | null>(null);
  readonly searchFocused = signal(false);

  /** Without what the user's insurer does not offer; follows a change of insurer by itself. */
  private readonly index = computed(() => this.catalogue().filter((entry) => this.isActive(entry)));

  /** What editors wrote did not come, now or before. */
  readonly isMissing = computed(() => this.hasFailed() && this.catalogue().length === 0);
  readonly showRecommendation = computed(() => !this.searchTerm() && !this.selectedItem());
  readonly showChildren = computed(() => !this.searchTerm() && Boolean(this.selectedItem()));
  readonly searchMode = computed(() => this.searchFocused() || !this.showRecommendation());

  /** The rows of the moment: recommendations, a group's members, or what was found. */
  readonly entries = computed(() => {
    const [index, group, term] = [this.index(), this.selectedItem(), this.searchTerm()];
    if (term) return searchEntries(index, term);
    return group ? childrenOf(group, index) : recommendationsOf(index);
  });

  /** None before there is something to search in. */
  readonly hits = computed(() => (this.index().length > 0 ? this.entries().length : undefined));

  readonly forwardSearchResults = computed(() => {
    const search = this.searchTerm();
    return FORWARD_SEARCHES.flatMap(({ id, layoutKey, searchUrl }): SearchEntry[] => {
      const service = this.offered().get(layoutKey);
      if (!service) return [];
      const { icon, title: action, startUrl } = service;
      return [
        {
          id: `FORWARD_SEARCH_${id}`,
          icon,
          action,
          routerLink: searchUrl ?? startUrl,
          queryParams: searchUrl ? { search } : undefined,
          subItems: [],
          searchTags: [],
          initialRecommendations: false,
        },
      ];
    });
  });

  constructor() {
    // A guest who gets an account goes on; what somebody with one looked for is nobody else's business.
    this.store
      .select(selectAccountId)
      .pipe(
        pairwise(),
        filter(([before]) => before !== undefined),
      )
      .subscribe(() => this.reset());
    this.requests
      .pipe(
        switchMap((locale) =>
          this.repository.getSearchEntries(locale).pipe(
            catchError((error: unknown) => {
              logger.error('Loading the search entries failed', error);
              return of([]);
            }),
          ),
        ),
      )
      .subscribe((entries) => {
        this.hasFailed.set(entries.length === 0);
        // An empty answer is a mistake of the moment: what is there stays.
        if (entries.length > 0) this.catalogue.set(entries);
      });
  }

  loadSearchIndex(locale: CmsLocale): void {
    this.requests.next(locale);
  }

  reset(): void {
    this.searchTerm.set('');
    this.selectedItem.set(null);
    this.searchFocused.set(false);
  }

  private isActive({ serviceForAccessCheck: service }: SearchEntry): boolean {
    // Editors may name a service that this version does not know: it is not active.
    return !service || this.services.isActiveSync(service as ServiceName);
  }
}
