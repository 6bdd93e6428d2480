import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ActivatedRoute, RouterLink } from '@angular/router';
import type { ViewWillEnter } from '@ionic/angular/common';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { Store } from '@ngrx/store';
import { injectTexts, textAt } from '@vylo/core/texts/texts';
import type { FeatureCardConfig, RecentlyUsedItem } from '@vylo/home/public/layout-config';
import {
  LayoutActions,
  selectFamilyCareCardDisplayed,
  selectInitialLoading,
} from '@vylo/home/public/layout.store';
import { selectFamilyCare, selectLanguage } from '@vylo/profile/public/profile.selectors';
import { ServiceRepoService } from '@vylo/services/public/service-repo.service';
import { TileButtonComponent } from '@vylo/ui/buttons/tile-button.component';
import { ListItemComponent } from '@vylo/ui/lists/list-item.component';
import { SkeletonComponent } from '@vylo/ui/loading/skeleton.component';
import { resolveFeatureCard, resolveRecentlyUsedLink } from '../layout/layout-links';
import { LayoutRefreshDirective } from '../widgets/layout-refresh.directive';
import { TabToolbarComponent } from '../widgets/tab-toolbar.component';
import { FamilyCareComponent } from './family-care.component';
import type { ServicesTab } from './services-tabs';

/** What the app can do for one concern: the services, and what was used last. */
@Component({
  selector: 'vylo-services-tab',
  imports: [
    FamilyCareComponent,
    IonContent,
    IonHeader,
    IonRefresher,
    IonRefresherContent,
    LayoutRefreshDirective,
    ListItemComponent,
    RouterLink,
    SkeletonComponent,
    TabToolbarComponent,
    TileButtonComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './services-tab.page.html',
  styleUrl: './services-tab.page.scss',
})
export class ServicesTabPage implements ViewWillEnter {
  private readonly services = inject(ServiceRepoService);
  private readonly store = inject(Store);
  private readonly language = this.store.selectSignal(selectLanguage);
  protected readonly hasFamilyCare = this.store.selectSignal(selectFamilyCare);

  protected readonly texts = injectTexts();
  protected readonly tab = inject(ActivatedRoute).snapshot.data['tab'] as ServicesTab;
  protected readonly isFirstLoad = this.store.selectSignal(selectInitialLoading);
  protected readonly isFamilyCareSuggested = this.store.selectSignal(selectFamilyCareCardDisplayed);

  private readonly featureCards = this.store.selectSignal(this.tab.selectFeatureCards);
  private readonly recentItems = this.store.selectSignal(this.tab.selectRecentlyUsed);

  protected readonly tiles = computed(() =>
    this.featureCards()
      .map((config) => ({ config, label: this.serviceName(config.type), ...resolveFeatureCard(config.type) }))
      .filter(({ service }) => service !== undefined && this.services.isActiveSync(service)),
  );
  protected readonly recentlyUsed = computed(() =>
    this.recentItems().map((item) => {
      const serviceName = this.serviceName(item.type);
      const title = item.i18nTitles && (item.i18nTitles[this.language() ?? ''] ?? '');
      return { item, serviceName, title, ...resolveRecentlyUsedLink(item) };
    }),
  );

  ionViewWillEnter(): void {
    this.store.dispatch(this.tab.entered());
  }

  protected reportTile(config: FeatureCardConfig): void {
    this.store.dispatch(LayoutActions.featureCardClicked({ config }));
  }

  protected reportRecentlyUsed(item: RecentlyUsedItem): void {
    this.store.dispatch(LayoutActions.recentlyUsedClicked({ item }));
  }

  private serviceName(type: string): string {
    return textAt(this.texts().layout.features.title, type) ?? '';
  }
}
