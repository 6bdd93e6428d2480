import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectBasicInsurance } from '@vylo/profile/public/profile.selectors';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { HyperlinkPipe } from '@vylo/ui/rich-text/hyperlink.pipe';
import { infoRemarks, remarkFor } from './insurance-remark';

/** What people want to know before they chat. */
@Component({
  selector: 'vylo-doctor-chat-info',
  imports: [
    ButtonComponent,
    CardComponent,
    HyperlinkPipe,
    IonContent,
    IonFooter,
    NoticeComponent,
    PageToolbarComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar
      defaultHref="/doctor-chat/start"
      [title]="texts().doctorChat.info.title"
      [ionContent]="content"
    />
    <ion-content #content>
      <main class="flex-layout">
        <vylo-notice type="info" [infoText]="texts().doctorChat.info.info" />
        @for (section of sections(); track section.title) {
          <h2>{{ section.title }}</h2>
          <vylo-card><p [innerHTML]="section.text | hyperlink"></p></vylo-card>
        }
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
export class DoctorChatInfoPage {
  private readonly insurance = inject(Store).selectSignal(selectBasicInsurance);

  protected readonly texts = injectTexts();
  protected readonly sections = computed(() => {
    const { info } = this.texts().doctorChat;
    return [
      { title: info.whenTitle, text: info.whenContent },
      { title: info.howTitle, text: info.howContent },
      { title: info.otherTitle, text: info.otherContent[remarkFor(this.insurance(), infoRemarks)] },
    ];
  });
}
