import { ChangeDetectionStrategy, Component, computed, inject, signal, viewChild } from '@angular/core';
import { Router } from '@angular/router';
import type { ViewWillEnter, ViewWillLeave } from '@ionic/angular/common';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonTabBar } from '@ionic/angular/ion-tab-bar';
import { IonTabButton } from '@ionic/angular/ion-tab-button';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { UnreadBadgeComponent } from '@vylo/dossier/widgets/unread-badge.component';
import { ExperimentDefinitions } from '@vylo/home/public/experiments';
import { selectExperiment, selectInitialLoading } from '@vylo/home/public/layout.store';
import { selectNameInitials } from '@vylo/profile/public/profile.selectors';
import { IconComponent } from '@vylo/ui/icon/icon.component';
import { EyeCatcherBarComponent } from './eye-catcher-bar.component';
import { DiscoverStore } from '../discover/discover.store';
import { TabsComponent } from './tabs.component';

/** The main screen: a row of tabs, and above it the page of the one that is chosen. */
@Component({
  selector: 'vylo-tab-bar',
  imports: [
    EyeCatcherBarComponent,
    IconComponent,
    IonLabel,
    IonTabBar,
    IonTabButton,
    TabsComponent,
    UnreadBadgeComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './tab-bar.page.html',
  styleUrl: './tab-bar.page.scss',
})
export class TabBarPage implements ViewWillEnter, ViewWillLeave {
  private readonly router = inject(Router);
  private readonly store = inject(Store);
  private readonly discover = inject(DiscoverStore);
  private readonly container = viewChild.required(TabsComponent);
  /** The page in the chosen tab; none until a tab has opened. */
  private activePage: HTMLElement | undefined;
  private wasLeft = false;

  protected readonly texts = injectTexts();
  protected readonly activeTab = signal('home');
  protected readonly initials = this.store.selectSignal(selectNameInitials);
  protected readonly isFirstLoad = this.store.selectSignal(selectInitialLoading);
  private readonly hasDiscover = this.store.selectSignal(
    selectExperiment(ExperimentDefinitions.DISCOVER_TAB),
  );

  protected readonly tabs = computed(() => {
    const { home, guide, doctors, dossier } = this.texts().layout.tabs;
    const tabs = [
      { name: 'home', label: home, icon: 'vylo-navigation-home' },
      { name: 'guide', label: guide, icon: 'vylo-navigation-guide' },
      { name: 'doctors', label: doctors, icon: 'vylo-navigation-medical-sp' },
      { name: 'dossier', label: dossier, icon: 'vylo-navigation-dossier' },
    ] as const;
    const search = {
      name: 'discover',
      label: this.texts().common.actions.search,
      icon: 'vylo-navigation-search-circle',
    } as const;
    return this.hasDiscover() ? [...tabs, search] : tabs;
  });

  /** Back from elsewhere: only this page hears of it, and tells the one inside. */
  ionViewWillEnter(): void {
    if (this.wasLeft && this.router.url.includes(this.activeTab())) {
      this.activePage?.dispatchEvent(new CustomEvent('ionViewWillEnter'));
    }
  }

  ionViewWillLeave(): void {
    this.wasLeft = true;
  }

  protected onChangeTab(tab: string): void {
    this.activeTab.set(tab);
    // A search begins anew, but outlasts a look at what it found.
    if (tab === 'discover') this.discover.reset();
    this.activePage = this.container().outlet.getLastRouteView(tab)?.element;
  }
}
