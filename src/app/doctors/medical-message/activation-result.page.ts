import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { backAnimated, go } from '@vylo/core/store/core.actions';
import { escapeHtml, fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { MedicalMessageActions } from '../public/medical-message.actions';
import { selectMedicalMessageState } from '../public/medical-message.store';

/** Whether the practice takes messages from now on. */
@Component({
  selector: 'vylo-activate-medical-message-result',
  imports: [BlockBackDirective, ButtonComponent, IonContent, IonFooter, PageResultContentComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let activation = texts().medicalMessage.activation;
    <ion-content>
      <div class="flex-layout" aria-live="polite" vyloBlockBack (backPress)="leave()">
        @if (status().success) {
          <vylo-page-result-content
            icon="vylo-admin-confirmation"
            [title]="activation.successTitle"
            [text]="withName(activation.successText)"
            [pushRequestText]="texts().medicalMessage.pushNotificationText"
          />
        } @else {
          <vylo-page-result-content
            bigTitle
            icon="vylo-admin-fail"
            [title]="activation.failedTitle"
            [text]="withName(activation.failedText)"
          />
        }
      </div>
    </ion-content>
    <ion-footer>
      @if (state().originCompose) {
        <vylo-button type="secondary" [buttonText]="texts().common.actions.close" (buttonClick)="leave()" />
      } @else {
        @if (status().success) {
          <vylo-button [buttonText]="texts().medicalMessage.composeMessage" (buttonClick)="compose()" />
        } @else {
          <vylo-button
            [buttonText]="texts().common.actions.retry"
            [loading]="status().loading"
            (buttonClick)="retry()"
          />
        }
        <vylo-button type="secondary" [buttonText]="activation.backToPractice" (buttonClick)="leave()" />
      }
    </ion-footer>
  `,
})
export class MessageActivationResultPage {
  private readonly store = inject(Store);
  private readonly providerId = inject(ActivatedRoute).snapshot.paramMap.get('providerId') ?? '';

  protected readonly texts = injectTexts();
  protected readonly state = this.store.selectSignal(selectMedicalMessageState);
  protected readonly status = computed(() => this.state().activationStatus);

  protected withName(text: string): string {
    const practiceName = escapeHtml(this.state().selectedProvider?.organization.name ?? '');
    return fillPlaceholders(text, { practiceName });
  }

  protected compose(): void {
    this.store.dispatch(go({ path: ['/medical-message/compose-message'] }));
  }

  protected retry(): void {
    const { providerId } = this;
    this.store.dispatch(MedicalMessageActions.activateMedicalMessageClicked({ providerId }));
  }

  protected leave(): void {
    const path = this.state().originCompose
      ? ['/medical-message/compose-message']
      : ['/doctor/list', this.providerId];
    this.store.dispatch(backAnimated({ path }));
  }
}
