import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/common';
import { Store } from '@ngrx/store';
import { escapeHtml, fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { LegalAgreementComponent } from '@vylo/identity/widgets/legal-agreement.component';
import {
  selectBasicInsurance,
  selectInsurer,
  selectIsVyloPartner,
} from '@vylo/profile/public/profile.selectors';
import { ShowWhenDirective } from '@vylo/profile/widgets/show-when.directive';
import { FeatureStartBodyComponent } from '@vylo/services/widgets/feature-start-body.component';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { DoctorChatActions } from '../public/doctor-chat.actions';
import { selectCreateAbiUser } from '../public/doctor-chat.store';
import { remarkFor, startRemarks } from './insurance-remark';

/** Says what the chat is good for, and asks for consent before the partner learns who the user is. */
@Component({
  selector: 'vylo-doctor-chat-start',
  imports: [
    ButtonComponent,
    FeatureStartBodyComponent,
    LegalAgreementComponent,
    NoticeComponent,
    PageFrameComponent,
    ServiceDirective,
    ShowWhenDirective,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame defaultHref="/">
      <vylo-feature-start-body
        featureType="DOCTOR_CHAT"
        [description]="description()"
        [providedBy]="texts().common.messages.serviceProvidedBy + ' Kuravo'"
      >
        <div *vyloShowWhen="'isRegistered'" class="stack">
          <vylo-legal-agreement
            [text]="texts().common.agree.disclosureOfMyDataToThirdParties"
            [isChecked]="acceptTerms()"
            (check)="acceptTerms.set($event)"
          />
          @if (freeOfCharge(); as text) {
            <vylo-notice type="success" [infoText]="text" />
          }
        </div>
      </vylo-feature-start-body>
      <!-- Does not carry on by itself after a registration: only then does the user see the consent. -->
      <vylo-button
        *vyloService="'DoctorChat'"
        [buttonText]="isGuest() ? texts().common.actions.createAccount : texts().common.actions.continue"
        [disabled]="!isGuest() && !acceptTerms()"
        [loading]="registration().loading"
        (buttonClick)="start()"
      />
      <vylo-button
        type="secondary"
        buttonRouterLink="/doctor-chat/info"
        [buttonText]="texts().common.actions.informYourself"
      />
    </vylo-page-frame>
  `,
})
export class DoctorChatStartPage implements ViewWillEnter {
  private readonly store = inject(Store);
  private readonly insurance = this.store.selectSignal(selectBasicInsurance);
  private readonly isPartner = this.store.selectSignal(selectIsVyloPartner);
  private readonly insurer = this.store.selectSignal(selectInsurer);

  protected readonly texts = injectTexts();
  protected readonly isGuest = this.store.selectSignal(selectIsPreviewUser);
  protected readonly registration = this.store.selectSignal(selectCreateAbiUser);
  protected readonly acceptTerms = signal(false);
  protected readonly description = computed(
    () => this.texts().doctorChat.start.description[remarkFor(this.insurance(), startRemarks)],
  );
  protected readonly freeOfCharge = computed(() => {
    const name = this.isPartner() && this.insurer()?.name;
    const { serviceFreeOfCharge } = this.texts().doctorChat.start;
    return name && fillPlaceholders(serviceFreeOfCharge, { insurance: escapeHtml(name) });
  });

  ionViewWillEnter(): void {
    this.store.dispatch(DoctorChatActions.startPageEntered());
  }

  protected start(): void {
    this.store.dispatch(DoctorChatActions.createAbiUserStarted());
  }
}
