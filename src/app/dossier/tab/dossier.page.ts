import {
  ApplicationRef,
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  inject,
  untracked,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import type { ViewWillEnter } from '@ionic/angular/common';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import {
  selectDossierHasErrors,
  selectFilter,
  selectItems,
  selectLeavingItemIds,
  selectLoading,
  selectLoadingItemId,
  selectSearchMode,
} from '@vylo/dossier/public/dossier.selectors';
import { PersonalLabelActions } from '@vylo/dossier/public/personal-label.actions';
import { injectDossierRows } from '@vylo/dossier/widgets/dossier-rows';
import { DossierSearchComponent } from '@vylo/dossier/widgets/dossier-search.component';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { LayoutRefreshDirective } from '@vylo/home/widgets/layout-refresh.directive';
import { TabToolbarComponent } from '@vylo/home/widgets/tab-toolbar.component';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ContextMenuService } from '@vylo/ui/cards/context-menu.service';
import { ListEndComponent } from '@vylo/ui/lists/list-end.component';
import { SkeletonComponent } from '@vylo/ui/loading/skeleton.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { DossierEntryComponent } from './dossier-entry.component';
import { NoDossierItemsFoundComponent } from './no-dossier-items-found.component';

/** All that the app keeps about the user's health, the newest first. */
@Component({
  selector: 'vylo-dossier',
  imports: [
    ButtonComponent,
    DossierEntryComponent,
    DossierSearchComponent,
    IonButtons,
    IonContent,
    IonHeader,
    IonRefresher,
    IonRefresherContent,
    IonTitle,
    IonToolbar,
    LayoutRefreshDirective,
    ListEndComponent,
    NoDossierItemsFoundComponent,
    NoticeComponent,
    ServiceDirective,
    SkeletonComponent,
    TabToolbarComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './dossier.page.html',
  styleUrl: './dossier.page.scss',
  host: { '(window:beforeprint)': 'drawAll()' },
})
export class DossierPage implements ViewWillEnter {
  private readonly app = inject(ApplicationRef);
  private readonly menus = inject(ContextMenuService);
  private readonly router = inject(Router);
  private readonly store = inject(Store);
  private readonly isPreview = this.store.selectSignal(selectIsPreviewUser);
  private readonly content = viewChild(IonContent);
  private readonly filter = this.store.selectSignal(selectFilter);
  private readonly items = this.store.selectSignal(selectItems);

  protected readonly texts = injectTexts();
  protected readonly refreshed = LayoutActions.dossierPageRefreshed;
  protected readonly list = injectDossierRows();
  protected readonly isLoading = this.store.selectSignal(selectLoading);
  protected readonly hasErrors = this.store.selectSignal(selectDossierHasErrors);
  protected readonly hasItems = computed(() => this.items().length > 0);
  protected readonly searchMode = this.store.selectSignal(selectSearchMode);
  protected readonly loadingItemId = this.store.selectSignal(selectLoadingItemId);
  protected readonly leavingItemIds = this.store.selectSignal(selectLeavingItemIds);

  constructor() {
    effect(() => {
      this.filter();
      // Other entries begin at the top.
      void untracked(this.content)?.scrollToTop();
    });
    inject(ActivatedRoute)
      .queryParamMap.pipe(takeUntilDestroyed())
      .subscribe((params) => this.takeFilter(params.get('filter')));
  }

  ionViewWillEnter(): void {
    this.store.dispatch(LayoutActions.dossierPageEntered());
  }

  /** Paper takes all of it at once. */
  protected drawAll(): void {
    while (this.list.hasMore()) this.list.drawMore();
    this.app.tick();
  }

  protected refresh(): void {
    this.store.dispatch(this.refreshed());
  }

  protected openSearch(): void {
    if (!this.isPreview() && !this.searchMode()) this.store.dispatch(DossierActions.searchOpened());
  }

  protected closeSearch(): void {
    this.store.dispatch(DossierActions.searchClosed());
  }

  /** At a tap, or once the user has been helped to what it needs. */
  protected readonly addDocument = (): void => this.store.dispatch(DossierActions.uploadButtonClicked());

  protected async openMenu(event: Event): Promise<void> {
    const { personalLabels, dossier } = this.texts();
    const actions = {
      label: PersonalLabelActions.openManageLabelModalClicked(),
      info: DossierActions.aboutEducationDossierMenuClicked(),
    };
    const chosen = await this.menus.choose<keyof typeof actions>(event, [
      { actionId: 'label', icon: 'vylo-essential-label', name: personalLabels.manage },
      { actionId: 'info', icon: 'vylo-essential-info', name: dossier.education.title },
    ]);
    if (chosen) this.store.dispatch(actions[chosen]);
  }

  /** The kit opens the same address again at every return to the tab: a filter is taken out once it is applied. */
  private takeFilter(categoryId: string | null): void {
    if (!categoryId) return;
    this.store.dispatch(DossierActions.setFilterFromQueryParam({ categoryId }));
    void this.router.navigate([], {
      queryParams: { filter: null },
      queryParamsHandling: 'merge',
      replaceUrl: true,
    });
  }
}
