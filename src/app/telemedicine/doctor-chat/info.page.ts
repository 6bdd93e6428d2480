import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectBasicInsurance } from '@vylo/profile/public/profile.selectors';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { HyperlinkPipe } from '@vylo/ui/rich-text/hyperlink.pipe';
import { infoRemarks, remarkFor } from './insurance-remark';

/** What people want to know before they chat. */
@Component({
  selector: 'vylo-doctor-chat-info',
  imports: [ButtonComponent, CardComponent, HyperlinkPipe, NoticeComponent, PageFrameComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame largeTitle defaultHref="/doctor-chat/start" [title]="texts().doctorChat.info.title">
      <vylo-notice type="info" [infoText]="texts().doctorChat.info.info" />
      @for (section of sections(); track section.title) {
        <h2>{{ section.title }}</h2>
        <vylo-card><p [innerHTML]="section.text | hyperlink"></p></vylo-card>
      }
      <vylo-button
        buttonRouterLink="/doctor-chat/start"
        routerDirection="back"
        [buttonText]="texts().doctorChat.error.back"
      />
    </vylo-page-frame>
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
