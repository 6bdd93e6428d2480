import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { type Action, Store } from '@ngrx/store';
import type { RequestState } from '@vylo/core/request/request-state';
import { injectTexts } from '@vylo/core/texts/texts';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import { MedicalDocumentActions } from '@vylo/dossier/public/medical-document.actions';
import type { UploadedDocument } from '@vylo/dossier/public/medical-document.store';
import {
  MedicalDocumentErrorCode,
  type UploadFlow,
  getUploadErrorMessage,
  isWorthAnotherTry,
  uploadRules,
} from '@vylo/dossier/public/upload-flow';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';

/** What became of an upload, and what to do next. */
@Component({
  selector: 'vylo-upload-result',
  imports: [ButtonComponent, IonContent, IonFooter, PageResultContentComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-content>
      <div class="flex-layout" aria-live="polite">
        <vylo-page-result-content
          bigTitle
          [icon]="errorCode() ? 'vylo-admin-fail' : 'vylo-admin-confirmation'"
          [title]="message().title"
          [text]="message().text"
          [loading]="upload().loading"
        />
      </div>
    </ion-content>
    @if (!upload().loading) {
      @let actions = texts().common.actions;
      <ion-footer>
        @if (isFileAtFault()) {
          <vylo-button
            [buttonText]="texts().wallet.uploadDocumentResult.otherFile"
            (buttonClick)="startOver()"
          />
          <vylo-button
            type="secondary"
            [buttonText]="actions.contactSupport"
            (buttonClick)="contactSupport()"
          />
        } @else if (isUnclear()) {
          @if (flow().selectorId) {
            <!-- The form behind lists the dossier, too, and is half-written. -->
            <vylo-button [buttonText]="actions.back" (buttonClick)="leave.emit(undefined)" />
          } @else {
            <vylo-button [buttonText]="actions.toDossier" (buttonClick)="leave.emit('/page/dossier')" />
          }
          <vylo-button type="secondary" [buttonText]="actions.retry" (buttonClick)="again.emit()" />
        } @else {
          @if (errorCode()) {
            <vylo-button [buttonText]="actions.retry" (buttonClick)="again.emit()" />
          } @else if (flow().structuredType) {
            <vylo-button [buttonText]="actions.view" (buttonClick)="openRecord()" />
          } @else {
            <vylo-button [buttonText]="actions.toDossier" (buttonClick)="leave.emit('/page/dossier')" />
          }
          <vylo-button
            type="secondary"
            [buttonText]="actions.close"
            (buttonClick)="leave.emit(redirectTo())"
          />
        }
      </ion-footer>
    }
  `,
})
export class UploadResultComponent {
  private readonly store = inject(Store);

  readonly flow = input.required<UploadFlow>();
  readonly upload = input.required<RequestState<UploadedDocument | undefined>>();

  /** The same document is to be sent once more. */
  readonly again = output();
  /** With the page to go to, if any. */
  readonly leave = output<string | undefined>();

  protected readonly texts = injectTexts();
  protected readonly redirectTo = computed(() => uploadRules[this.flow().origin].redirectTo);
  /** Only an answer says that the document is stored. */
  protected readonly errorCode = computed(() => {
    const { success, error } = this.upload();
    return success
      ? undefined
      : ((error ?? MedicalDocumentErrorCode.GENERIC_ERROR) as MedicalDocumentErrorCode);
  });
  /** Sending it again would not help. */
  protected readonly isFileAtFault = computed(() => {
    const code = this.errorCode();
    return code !== undefined && !isWorthAnotherTry(code);
  });
  /** The document may be stored all the same. */
  protected readonly isUnclear = computed(() => this.errorCode() === MedicalDocumentErrorCode.NO_ANSWER);
  protected readonly message = computed(() => {
    const { loading, success, error } = this.texts().wallet.uploadDocumentResult;
    const isRecord = Boolean(this.flow().structuredType);
    const code = this.errorCode();
    if (this.upload().loading) return { title: loading.title, text: '' };
    if (!code) return isRecord ? success.vaccinationRecord : success.default;
    if (isRecord && this.isFileAtFault()) return error.vaccinationRecord;
    const title = this.isUnclear() ? this.texts().common.error.noAnswer : error.default.title;
    return { title, text: getUploadErrorMessage(code, this.texts()) };
  });

  protected openRecord(): void {
    const { id = '' } = this.upload().data ?? {};
    this.leaveWith(
      DossierActions.medicalDocumentItemClicked({
        document: { id, structuredType: this.flow().structuredType },
      }),
    );
  }

  protected startOver(): void {
    this.leaveWith(MedicalDocumentActions.retryUploadMedicalDocumentClicked({ flow: this.flow() }));
  }

  protected contactSupport(): void {
    const url = this.texts().common.service.url.supportNewTicket;
    this.leaveWith(ProfileActions.openSupportPage({ url }));
  }

  private leaveWith(action: Action): void {
    this.store.dispatch(action);
    this.leave.emit(undefined);
  }
}
