import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ActivatedRoute, RouterLink } from '@angular/router';
import type { ViewWillEnter } from '@ionic/angular/common';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import type { FeatureCardConfig, RecentlyUsedItem } from '@vylo/home/public/layout-config';
import {
  LayoutActions,
  selectFamilyCareCardDisplayed,
  selectInitialLoading,
} from '@vylo/home/public/layout.store';
import { selectFamilyCare, selectLanguage } from '@vylo/profile/public/profile.selectors';
import { TileButtonComponent } from '@vylo/ui/buttons/tile-button.component';
import { ListItemComponent } from '@vylo/ui/lists/list-item.component';
import { SkeletonComponent } from '@vylo/ui/loading/skeleton.component';
import { LayoutRefreshDirective } from '../widgets/layout-refresh.directive';
import { TabToolbarComponent } from '../widgets/tab-toolbar.component';
import { FamilyCareComponent } from './family-care.component';
import { type ServicesTabName, servicesTabs } from './services-tabs';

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
  private readonly store = inject(Store);
  private readonly language = this.store.selectSignal(selectLanguage);
  protected readonly hasFamilyCare = this.store.selectSignal(selectFamilyCare);

  protected readonly texts = injectTexts();
  protected readonly tab = servicesTabs[inject(ActivatedRoute).snapshot.data['tab'] as ServicesTabName];
  protected readonly isFirstLoad = this.store.selectSignal(selectInitialLoading);
  protected readonly isFamilyCareSuggested = this.store.selectSignal(selectFamilyCareCardDisplayed);

  protected readonly tiles = this.store.selectSignal(this.tab.selectTiles);

  private readonly recentItems = this.store.selectSignal(this.tab.selectRecentlyUsed);
  protected readonly recentlyUsed = computed(() =>
    this.recentItems().map(({ item, service }) => {
      const { resourceId, i18nTitles } = item;
      const { detailUrl, startUrl, icon, title } = service;
      const link = detailUrl && resourceId ? `${detailUrl}/${resourceId}` : startUrl;
      const detail = i18nTitles && (i18nTitles[this.language() ?? ''] ?? '');
      return { item, icon, link, detail, title };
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
}
