import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { Store } from '@ngrx/store';
import { go } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CloseButtonComponent } from '@vylo/ui/buttons/close-button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { HyperlinkPipe } from '@vylo/ui/rich-text/hyperlink.pipe';

/** The user has an appointment: what to think of until then. */
@Component({
  selector: 'vylo-blood-donation-thanks',
  imports: [
    ButtonComponent,
    CardComponent,
    CloseButtonComponent,
    HyperlinkPipe,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonToolbar,
    PageResultContentComponent,
    ServiceDirective,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="end"><vylo-close-button #closeButton /></ion-buttons>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <div class="flex-layout">
        <vylo-page-result-content
          bigTitle
          icon="vylo-admin-confirmation"
          [title]="texts().common.messages.thankYou"
        >
          <vylo-card><div [innerHTML]="texts().bloodDonation.thanks.lead"></div></vylo-card>
          <vylo-card><div [innerHTML]="texts().bloodDonation.thanks.reminder | hyperlink"></div></vylo-card>
        </vylo-page-result-content>
      </div>
    </ion-content>
    <ion-footer>
      <vylo-button
        *vyloService="'Dossier.upload'; checksCompleted: uploadDonorCard"
        [buttonText]="texts().bloodDonation.thanks.uploadDonorCard"
        (buttonClick)="uploadDonorCard()"
      />
      <vylo-button
        type="secondary"
        [buttonText]="texts().common.actions.close"
        (buttonClick)="closeButton.close()"
      />
    </ion-footer>
  `,
})
export class BloodDonationThanksPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();

  protected readonly uploadDonorCard = (): void =>
    this.store.dispatch(go({ path: ['/page/dossier'], query: { upload: true } }));
}
