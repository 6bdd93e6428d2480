import { ChangeDetectionStrategy, Component } from '@angular/core';
import { injectTexts } from '@vylo/core/texts/texts';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';

/** The partner doesn't know the user yet, so there is no chat. */
@Component({
  selector: 'vylo-doctor-chat-error',
  imports: [ButtonComponent, PageFrameComponent, PageResultContentComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame [title]="texts().services.DOCTOR_CHAT.title">
      <vylo-page-result-content
        bigTitle
        icon="vylo-admin-fail"
        [title]="texts().doctorChat.error.title"
        [text]="texts().doctorChat.error.lead"
      />
      <vylo-button
        buttonRouterLink="/doctor-chat/start"
        routerDirection="back"
        [buttonText]="texts().doctorChat.error.back"
      />
    </vylo-page-frame>
  `,
})
export class DoctorChatErrorPage {
  protected readonly texts = injectTexts();
}
