/*
 * Backs a gallery of page building blocks and fires the app's notifications and confirm modal on
 * demand. The handlers borrow sentences from the app's normal texts, so what appears is sample
 * wording and nothing is saved, loaded or cancelled by them. Texts are read inside the handlers,
 * at the moment of the call, so a change of the texts signal shows up in the next message.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { ModalService } from '@vylo/core/modals/modal.service';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CONFIRM_MODAL_ID, ConfirmModalComponent } from '@vylo/ui/modals/confirm-modal.component';
import { FeatureStartBodyComponent } from '@vylo/services/widgets/feature-start-body.component';
import { LegalAgreementComponent } from '@vylo/identity/widgets/legal-agreement.component';
import { PageHeaderComponent } from '@vylo/ui/page/page-header.component';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { PageResultFooterComponent } from '@vylo/profile/widgets/page-result-footer.component';
import { StartScreenComponent } from '@vylo/ui/page/start-screen.component';
import { StepBarComponent } from '@vylo/ui/page/step-bar.component';

@Component({
  selector: 'vylo-debug-page-parts',
  imports: [
    ButtonComponent,
    FeatureStartBodyComponent,
    LegalAgreementComponent,
    PageHeaderComponent,
    PageResultContentComponent,
    PageResultFooterComponent,
    StartScreenComponent,
    StepBarComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './debug-page-parts.component.html',
  styleUrl: './debug-section.scss',
  host: { class: 'stack' },
})
export class DebugPagePartsComponent {
  private readonly modals = inject(ModalService);
  private readonly notifier = inject(NotifyService);

  protected readonly texts = injectTexts();

  protected notify(): void {
    this.notifier.notifySuccess(this.texts().common.messages.dataWasSaved);
  }

  protected warn(): void {
    this.notifier.notifyError(this.texts().common.error.dataLoadingError);
  }

  /**
   * The caller's CSS class is the only thing that varies between calls; id, component and texts
   * stay the same, so differences on screen come from the class alone. The title, the lead and the
   * two button labels come from unrelated actions and messages. The promise is dropped with void,
   * so the answer given in the modal has no effect here.
   */
  protected openModal(cssClass: string): void {
    const { cancelAppointment, yesCancel, noKeep } = this.texts().common.actions;
    void this.modals.open({
      id: CONFIRM_MODAL_ID,
      component: ConfirmModalComponent,
      cssClass,
      componentProps: {
        title: cancelAppointment,
        lead: this.texts().common.messages.activatePushForAppointments,
        confirm: yesCancel,
        cancel: noKeep,
        danger: true,
      },
    });
  }
}
