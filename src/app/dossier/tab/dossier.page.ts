import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/common';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { LayoutRefreshDirective } from '@vylo/home/widgets/layout-refresh.directive';
import { TabToolbarComponent } from '@vylo/home/widgets/tab-toolbar.component';
import { NoContentComponent } from '@vylo/ui/notices/no-content.component';

/** The user's documents and records. */
@Component({
  selector: 'vylo-dossier',
  imports: [
    IonContent,
    IonHeader,
    IonRefresher,
    IonRefresherContent,
    LayoutRefreshDirective,
    NoContentComponent,
    TabToolbarComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-header><vylo-tab-toolbar /></ion-header>
    <ion-content>
      <ion-refresher slot="fixed" [vyloLayoutRefresh]="refreshed"><ion-refresher-content /></ion-refresher>
      <div class="flex-layout">
        <h1>{{ texts().layout.tabs.dossier }}</h1>
        <vylo-no-content
          icon="vylo-essential-dossier"
          [title]="texts().dossier.empty.title"
          [text]="texts().dossier.empty.text"
        />
      </div>
    </ion-content>
  `,
})
export class DossierPage implements ViewWillEnter {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly refreshed = LayoutActions.dossierPageRefreshed;

  ionViewWillEnter(): void {
    this.store.dispatch(LayoutActions.dossierPageEntered());
  }
}
