import { ChangeDetectionStrategy, Component, computed, inject, output } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { selectSendRequest } from '../public/doctor-document.store';

/** Whether the document has arrived. Nothing leads away while it is on its way. */
@Component({
  selector: 'vylo-document-sent',
  imports: [ButtonComponent, IonContent, IonFooter, PageResultContentComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let status = texts().doctor.document.sendStatus;
    <ion-content>
      <div class="flex-layout" aria-live="polite">
        @if (request().loading) {
          <vylo-page-result-content loading icon="vylo-admin-pending" [title]="status.sending" />
        } @else if (request().success) {
          <vylo-page-result-content
            bigTitle
            icon="vylo-admin-confirmation"
            [title]="status.documentSent"
            [text]="status.doctorWillReceiveSoon"
          />
        } @else {
          <vylo-page-result-content
            bigTitle
            icon="vylo-admin-fail"
            [title]="isUnclear() ? texts().common.error.noAnswer : status.documentNotSent"
            [text]="isUnclear() ? status.unclear : status.doctorDidNotReceiveDocument"
          />
        }
      </div>
    </ion-content>
    @if (!request().loading) {
      <ion-footer>
        @if (!request().success) {
          <vylo-button
            data-back-button
            [buttonText]="texts().common.actions.retry"
            (buttonClick)="again.emit()"
          />
        }
        <vylo-button
          data-back-button
          type="secondary"
          [buttonText]="texts().common.actions.close"
          (buttonClick)="closed.emit()"
        />
      </ion-footer>
    }
  `,
  // Content and footer are parts of the modal's column.
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class DocumentSentComponent {
  protected readonly texts = injectTexts();
  protected readonly request = inject(Store).selectSignal(selectSendRequest);
  /** The practice may have it all the same. */
  protected readonly isUnclear = computed(() => this.request().error === 'noAnswer');

  /** Back to the choice. */
  readonly again = output();
  readonly closed = output();
}
