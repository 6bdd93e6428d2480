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
import { injectTexts } from '@vylo/core/texts/texts';
import type { TeaserCardConfig } from '@vylo/home/public/layout-config';
import {
  LayoutActions,
  selectBookedAppointmentSpotlightsConfig,
  selectInitialLoading,
  selectShortcutItemsConfig,
  selectSpotlightConfig,
  selectTeaserCardConfig,
} from '@vylo/home/public/layout.store';
import { selectIsLoggedIn } from '@vylo/identity/public/shared-auth.store';
import { selectHomeGreeting } from '@vylo/profile/public/profile.selectors';
import { selectOfferedServices } from '@vylo/services/public/service-selectors';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { TileButtonComponent } from '@vylo/ui/buttons/tile-button.component';
import { IconComponent } from '@vylo/ui/icon/icon.component';
import { ListItemComponent } from '@vylo/ui/lists/list-item.component';
import { SkeletonComponent } from '@vylo/ui/loading/skeleton.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { selectOffers } from '../layout/offers';
import { uploadShortcut } from '../layout/upload-shortcut';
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
  private readonly store = inject(Store);
  private readonly platform = inject(PLATFORM);
  private readonly isLoggedIn = this.store.selectSignal(selectIsLoggedIn);
  private readonly hasScreenLock = this.store.selectSignal(selectLockscreenActivated);
  private readonly services = this.store.selectSignal(selectOfferedServices);
  private readonly offeredTeasers = this.store.selectSignal(selectOffers(selectTeaserCardConfig));
  private readonly appointments = this.store.selectSignal(selectBookedAppointmentSpotlightsConfig);
  private readonly shortcutItems = this.store.selectSignal(selectShortcutItemsConfig);

  protected readonly texts = injectTexts();
  protected readonly refreshed = LayoutActions.homePageRefreshed;
  protected readonly greeting = this.store.selectSignal(selectHomeGreeting);
  protected readonly isFirstLoad = this.store.selectSignal(selectInitialLoading);
  /** Equal cards are the same cards: the carousel stays where it is. */
  protected readonly spotlights = this.store.selectSignal(selectSpotlightConfig, { equal: isEqual });
  protected readonly cardsTitle = computed(() => {
    const { upcoming, highlights } = this.texts().layout.common;
    return this.appointments()?.length ? upcoming : highlights;
  });

  protected readonly teasers = computed(() => this.offeredTeasers().slice(0, 2));
  protected readonly shortcuts = computed(() => {
    const upload = { ...uploadShortcut, title: this.texts().layout.shortcuts.uploadDocument };
    return this.shortcutItems().flatMap((config) => {
      const service = config.type === upload.layoutKey ? upload : this.services().get(config.type);
      /** At a tap, or once the user has been helped to what the service needs. */
      const open = () => this.store.dispatch(LayoutActions.shortcutClicked({ config }));
      return service ? [{ ...service, open }] : [];
    });
  });
  /** As long as the phone has not told, it counts as protected. */
  protected readonly isUnprotected = computed(
    () => this.platform !== 'web' && this.isLoggedIn() && this.hasScreenLock() === false,
  );
  /** Apple lets apps open only their own settings. */
  protected readonly lockNotice = computed(() => {
    const { label, whereOnIphone } = this.texts().app.security.deviceAuth;
    return this.platform === 'ios' ? `${label} ${whereOnIphone}` : label;
  });

  ionViewWillEnter(): void {
    this.store.dispatch(LayoutActions.homePageEntered());
  }

  protected openPhoneSettings(): void {
    void this.phoneSettings.open('screenLock');
  }

  protected reportTeaser(config: TeaserCardConfig): void {
    this.store.dispatch(LayoutActions.teaserCardClicked({ config }));
  }
}
