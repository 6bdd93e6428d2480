import { ChangeDetectionStrategy, Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { injectTexts } from '@vylo/core/texts/texts';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';

/** The partner doesn't know the user yet, so there is no chat. */
@Component({
  selector: 'vylo-doctor-chat-error',
  imports: [ButtonComponent, IonContent, IonFooter, PageResultContentComponent, PageToolbarComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar [title]="texts().services.DOCTOR_CHAT.title" />
    <ion-content>
      <main class="flex-layout">
        <vylo-page-result-content
          bigTitle
          icon="vylo-admin-fail"
          [title]="texts().doctorChat.error.title"
          [text]="texts().doctorChat.error.lead"
        />
      </main>
    </ion-content>
    <ion-footer>
      <vylo-button
        buttonRouterLink="/doctor-chat/start"
        routerDirection="back"
        [buttonText]="texts().doctorChat.error.back"
      />
    </ion-footer>
  `,
})
export class DoctorChatErrorPage {
  protected readonly texts = injectTexts();
}
