import { ChangeDetectionStrategy, Component } from '@angular/core';
import { injectTexts } from '@vylo/core/texts/texts';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';

/** The list of approvals may be old. */
@Component({
  selector: 'vylo-sync-error',
  imports: [ButtonComponent, PageFrameComponent, PageResultContentComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame>
      <vylo-page-result-content
        bigTitle
        icon="vylo-admin-fail"
        [title]="texts().appointmentApproval.syncError.title"
        [text]="texts().appointmentApproval.syncError.body"
      />
      <vylo-button
        buttonRouterLink="/appointment-approval/overview"
        routerDirection="back"
        [buttonText]="texts().common.actions.continue"
      />
    </vylo-page-frame>
  `,
})
export class SyncErrorPage {
  protected readonly texts = injectTexts();
}
