import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { inAppBrowserOpen } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';

/** How it is done, what for, and by whom. */
@Component({
  selector: 'vylo-blood-donation-info',
  imports: [ButtonComponent, CardComponent, IonContent, IonFooter, PageToolbarComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let info = texts().bloodDonation.info;
    <vylo-page-toolbar defaultHref="/blood-donation/start" [title]="info.title" [ionContent]="content" />
    <ion-content #content>
      <main class="flex-layout" tabindex="0">
        <vylo-card><div class="rich-text" [innerHTML]="info.howContent"></div></vylo-card>
        <h2>{{ info.whyTitle }}</h2>
        <vylo-card><div class="rich-text" [innerHTML]="info.whyContent"></div></vylo-card>
        <h2>{{ info.whoTitle }}</h2>
        <vylo-card><div class="rich-text" [innerHTML]="info.whoContent"></div></vylo-card>
      </main>
    </ion-content>
    <ion-footer>
      <vylo-button [buttonText]="info.donationCheck" (buttonClick)="openCheck()" />
      <vylo-button
        type="secondary"
        buttonRouterLink="/blood-donation/search"
        [buttonText]="texts().bloodDonation.common.findDonationCenter"
      />
    </ion-footer>
  `,
})
export class BloodDonationInfoPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();

  protected openCheck(): void {
    this.store.dispatch(inAppBrowserOpen({ url: this.texts().bloodDonation.info.donationCheckUrl }));
  }
}
