import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import type { ViewWillEnter } from '@ionic/angular/common';
import { Store } from '@ngrx/store';
import { SwissDatePipe } from '@vylo/core/dates/swiss-date.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { CardComponent } from '@vylo/ui/cards/card.component';
import type { IconName } from '@vylo/ui/icon/icon.component';
import { LoadingContainerComponent } from '@vylo/ui/loading/loading-container.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import type { ReceivedAttachment } from '../public/medical-message';
import { MedicalMessageActions } from '../public/medical-message.actions';
import { selectMedicalMessage } from '../public/medical-message.store';

/** By the type of the attachment. What is not in here cannot be opened. */
const ICONS = new Map<string, IconName>([
  ['ASSESSMENT', 'vylo-dossier-guide'],
  ['DOCUMENT_RECEIVED', 'vylo-dossier-medical-sp'],
  ['DOCUMENT_SENT', 'vylo-dossier-my-document'],
]);

/** A message that was sent to a practice or came from there. */
@Component({
  selector: 'vylo-medical-message-detail',
  imports: [CardComponent, LoadingContainerComponent, NoticeComponent, PageFrameComponent, SwissDatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './message-detail.page.html',
  styles: `
    .message {
      font: var(--vylo-text-body);
      white-space: pre-line;
    }
  `,
})
export class MessageDetailPage implements ViewWillEnter {
  private readonly store = inject(Store);
  private readonly messageId = inject(ActivatedRoute).snapshot.paramMap.get('messageId') ?? '';
  private readonly loaded = this.store.selectSignal(selectMedicalMessage);

  protected readonly texts = injectTexts();
  protected readonly icons = ICONS;
  /** The slice holds one message for all pages. */
  protected readonly message = computed(() => {
    const { data } = this.loaded();
    return data?.id === this.messageId ? data : undefined;
  });
  /** What is known already stays on the screen. */
  protected readonly request = computed(() => (this.message() ? undefined : this.loaded()));
  protected readonly labels = computed(() => {
    const { messageFrom, messageTo, receivedFrom, receivedOn, sentOn, sentTo } = this.texts().medicalMessage;
    return this.message()?.direction === 'SENT'
      ? { title: messageTo, date: sentOn, party: sentTo }
      : { title: messageFrom, date: receivedOn, party: receivedFrom };
  });
  protected readonly title = computed(() => {
    const message = this.message();
    if (!message) return undefined;
    return message.doctorName
      ? `${this.labels().title} ${message.doctorName}`
      : this.texts().medicalMessage.message;
  });

  ionViewWillEnter(): void {
    const { messageId } = this;
    this.store.dispatch(MedicalMessageActions.medicalMessageDetailPageEntered({ messageId }));
  }

  protected retry(): void {
    const { messageId } = this;
    this.store.dispatch(MedicalMessageActions.loadMedicalMessageDetailRetryClicked({ messageId }));
  }

  protected open(attachment: ReceivedAttachment): void {
    this.store.dispatch(MedicalMessageActions.openAttachmentClicked({ attachment }));
  }
}
