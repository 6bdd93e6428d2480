import { Injectable, computed, inject, signal } from '@angular/core';
import type { CmsLocale } from '@vylo/core/content/cms';
import { logger } from '@vylo/core/logger/logger';
import { injectTexts } from '@vylo/core/texts/texts';
import type { ServiceName } from '@vylo/services/public/service-feature-registry';
import { ServiceRepoService } from '@vylo/services/public/service-repo.service';
import type { IconName } from '@vylo/ui/icon/icon.component';
import { EMPTY, Subject } from 'rxjs';
import { catchError, switchMap } from 'rxjs/operators';
import { type SearchEntry, childrenOf, recommendationsOf, searchEntries } from './search-entry';
import { SearchEntryRepository } from './search-entry.repository';

/** What the user looks for, and what the app has for it. Lives as long as the app, so that the way back finds it again. */
@Injectable({ providedIn: 'root' })
export class DiscoverStore {
  private readonly repository = inject(SearchEntryRepository);
  private readonly services = inject(ServiceRepoService);
  private readonly texts = injectTexts();
  private readonly requests = new Subject<CmsLocale>();
  private readonly catalogue = signal<readonly SearchEntry[]>([]);

  readonly searchTerm = signal('');
  readonly selectedItem = signal<SearchEntry | null>(null);
  readonly searchFocused = signal(false);

  /** Without what the user's insurer does not offer; follows a change of insurer by itself. */
  private readonly index = computed(() => this.catalogue().filter((entry) => this.isActive(entry)));

  readonly showRecommendation = computed(() => !this.searchTerm() && !this.selectedItem());
  readonly showChildren = computed(() => !this.searchTerm() && Boolean(this.selectedItem()));
  readonly searchMode = computed(() => this.searchFocused() || !this.showRecommendation());

  /** The rows of the moment: recommendations, a group's members, or what was found. */
  readonly entries = computed(() => {
    const [index, group, term] = [this.index(), this.selectedItem(), this.searchTerm()];
    if (term) return searchEntries(index, term);
    return group ? childrenOf(group, index) : recommendationsOf(index);
  });

  /** Places in the app that search on their own. */
  readonly forwardSearchResults = computed((): SearchEntry[] => {
    const { searches } = this.texts().layout.discover;
    const search = this.searchTerm();
    const place = (id: string, icon: IconName, action: string, routerLink: string, hasTerm = true) => ({
      id: `FORWARD_SEARCH_${id}`,
      icon,
      action,
      routerLink,
      queryParams: hasTerm ? { search } : undefined,
      subItems: [],
      searchTags: [],
      initialRecommendations: false,
    });
    return [
      place('MEDIFINDER', 'vylo-feature-medication-s', searches.medication, '/medifinder'),
      place(
        'MEDICAL_CONDITIONS',
        'vylo-feature-medical-conditions-s',
        searches.medicalConditions,
        '/medical-condition/dashboard/common',
      ),
      place(
        'HOME_REMEDIES',
        'vylo-feature-home-remedies-s',
        searches.homeRemedies,
        '/lexikon/hausmittel/home/top',
      ),
      place('DOCTORS', 'vylo-feature-doctor-search-s', searches.doctors, '/doctor/search', false),
      place(
        'PHARMACIES',
        'vylo-feature-pharmacy-search-s',
        searches.pharmacies,
        '/my-pharmacies/search',
        false,
      ),
    ];
  });

  constructor() {
    this.requests
      .pipe(
        switchMap((locale) =>
          this.repository.getSearchEntries(locale).pipe(
            catchError((error: unknown) => {
              logger.error('Loading the search entries failed', error);
              return EMPTY;
            }),
          ),
        ),
      )
      // An empty answer is a mistake of the moment: what is there stays.
      .subscribe((entries) => entries.length > 0 && this.catalogue.set(entries));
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
