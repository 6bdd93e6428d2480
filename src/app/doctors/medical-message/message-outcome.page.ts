import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { backAnimated } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { selectSendingStatus } from '../public/medical-message.store';

/** Whether the practice has the message. If not, it waits as it was written. */
@Component({
  selector: 'vylo-medical-message-outcome',
  imports: [BlockBackDirective, ButtonComponent, PageFrameComponent, PageResultContentComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let medicalMessage = texts().medicalMessage;
    <vylo-page-frame headless vyloBlockBack (backPress)="leave()">
      @if (isSent) {
        <vylo-page-result-content
          bigTitle
          icon="vylo-admin-confirmation"
          [title]="medicalMessage.messageSentTitle"
          [text]="medicalMessage.messageSentDescription"
          [pushRequestText]="medicalMessage.pushNotificationText"
        />
      } @else {
        <vylo-page-result-content
          bigTitle
          icon="vylo-admin-fail"
          [title]="isUnclear ? texts().common.error.noAnswer : medicalMessage.sendingFailedTitle"
          [text]="isUnclear ? medicalMessage.sendingUnclear : medicalMessage.sendingFailedDescription"
        />
      }
      @if (isUnclear) {
        <vylo-button [buttonText]="texts().common.actions.toDossier" (buttonClick)="goTo('/page/dossier')" />
      }
      <vylo-button
        [type]="isUnclear ? 'secondary' : 'primary'"
        [buttonText]="isSent ? texts().common.actions.toOverview : medicalMessage.backToMessage"
        (buttonClick)="leave()"
      />
    </vylo-page-frame>
  `,
})
export class MessageOutcomePage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  /** As it was when the page opened: the next message changes it. */
  private readonly status = this.store.selectSignal(selectSendingStatus)();
  protected readonly isSent = this.status.success;
  /** The practice may have it all the same. */
  protected readonly isUnclear = this.status.error === 'noAnswer';

  protected leave(): void {
    this.goTo(this.isSent ? '/page/dossier' : '/medical-message/compose-message');
  }

  protected goTo(page: string): void {
    this.store.dispatch(backAnimated({ path: [page] }));
  }
}
