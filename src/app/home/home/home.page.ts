import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { RouterLink } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import type { ViewWillEnter } from '@ionic/angular/common';
import { Store } from '@ngrx/store';
import { PhoneSettingsService } from '@vylo/core/device/phone-settings.service';
import { PLATFORM } from '@vylo/core/device/platform';
import { isEqual } from '@vylo/core/store/is-equal';
import { selectLockscreenActivated } from '@vylo/core/store/core.store';
import { injectTexts, textAt } from '@vylo/core/texts/texts';
import type { TeaserCardConfig } from '@vylo/home/public/layout-config';
import {
  LayoutActions,
  selectInitialLoading,
  selectShortcutItemsConfig,
  selectSpotlightConfig,
  selectTeaserCardConfig,
} from '@vylo/home/public/layout.store';
import { selectIsLoggedIn } from '@vylo/identity/public/shared-auth.store';
import { selectHomeGreeting } from '@vylo/profile/public/profile.selectors';
import type { ServiceName } from '@vylo/services/public/service-feature-registry';
import { ServiceRepoService } from '@vylo/services/public/service-repo.service';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { TileButtonComponent } from '@vylo/ui/buttons/tile-button.component';
import { IconComponent } from '@vylo/ui/icon/icon.component';
import { ListItemComponent } from '@vylo/ui/lists/list-item.component';
import { SkeletonComponent } from '@vylo/ui/loading/skeleton.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { resolveShortcut, resolveTeaser } from '../layout/layout-links';
import { SpotlightSwiperComponent } from '../widgets/spotlights/spotlight-swiper.component';
import { StaticLoadingSpotlightComponent } from '../widgets/spotlights/static-loading-spotlight.component';
import { LayoutRefreshDirective } from '../widgets/layout-refresh.directive';
import { TabToolbarComponent } from '../widgets/tab-toolbar.component';

/** What the user sees first: what is next, and what helps. */
@Component({
  selector: 'vylo-home',
  imports: [
    IonContent,
    IonHeader,
    IonRefresher,
    IonRefresherContent,
    IonSkeletonText,
    IconComponent,
    LayoutRefreshDirective,
    ListItemComponent,
    NoticeComponent,
    RouterLink,
    ServiceDirective,
    SkeletonComponent,
    SpotlightSwiperComponent,
    StaticLoadingSpotlightComponent,
    TabToolbarComponent,
    TileButtonComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './home.page.html',
  styleUrl: './home.page.scss',
})
export class HomePage implements ViewWillEnter {
  private readonly phoneSettings = inject(PhoneSettingsService);
  private readonly services = inject(ServiceRepoService);
  private readonly store = inject(Store);
  private readonly isNative = inject(PLATFORM) !== 'web';
  private readonly isLoggedIn = this.store.selectSignal(selectIsLoggedIn);
  private readonly hasScreenLock = this.store.selectSignal(selectLockscreenActivated);
  private readonly teaserCards = this.store.selectSignal(selectTeaserCardConfig);
  private readonly shortcutItems = this.store.selectSignal(selectShortcutItemsConfig);

  protected readonly texts = injectTexts();
  protected readonly refreshed = LayoutActions.homePageRefreshed;
  protected readonly greeting = this.store.selectSignal(selectHomeGreeting);
  protected readonly isFirstLoad = this.store.selectSignal(selectInitialLoading);
  /** Equal cards are the same cards: the carousel stays where it is. */
  protected readonly spotlights = this.store.selectSignal(selectSpotlightConfig, { equal: isEqual });

  protected readonly teasers = computed(() => {
    const labels = this.texts().layout.teasers.title;
    return (this.teaserCards() ?? [])
      .map((config) => ({ config, label: textAt(labels, config.type) ?? '', ...resolveTeaser(config.type) }))
      .filter(({ service }) => this.isActive(service))
      .slice(0, 2);
  });
  protected readonly shortcuts = computed(() => {
    const labels = this.texts().layout.features.title;
    return this.shortcutItems()
      .map((config) => ({
        type: config.type,
        label: textAt(labels, config.type),
        /** At a tap, or once the user has been helped to what the service needs. */
        open: () => this.store.dispatch(LayoutActions.shortcutClicked({ config })),
        ...resolveShortcut(config.type),
      }))
      .filter(({ service }) => this.isActive(service));
  });
  /** As long as the phone has not told, it counts as protected. */
  protected readonly isUnprotected = computed(
    () => this.isNative && this.isLoggedIn() && this.hasScreenLock() === false,
  );

  ionViewWillEnter(): void {
    this.store.dispatch(LayoutActions.homePageEntered());
  }

  protected openPhoneSettings(): void {
    void this.phoneSettings.open('screenLock');
  }

  protected reportTeaser(config: TeaserCardConfig): void {
    this.store.dispatch(LayoutActions.teaserCardClicked({ config }));
  }

  private isActive(service: ServiceName | undefined): boolean {
    return service !== undefined && this.services.isActiveSync(service);
  }
}
