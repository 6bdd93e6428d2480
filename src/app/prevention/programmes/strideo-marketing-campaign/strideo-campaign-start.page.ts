import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { selectShowPushPermission } from '@vylo/analytics/public/push-notification.store';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectEmailsAccepted, selectHasVavurLoaded } from '@vylo/profile/public/profile.selectors';
import { NotificationSettingsComponent } from '@vylo/profile/widgets/notification-settings.component';
import { FeatureStartBodyComponent } from '@vylo/services/widgets/feature-start-body.component';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { strideoEmailReSendClicked } from '../../public/strideo.actions';

/** The insurer Tessan gives points of its bonus programme for a complete profile. */
@Component({
  selector: 'vylo-strideo-marketing-campaign-start',
  imports: [
    ButtonComponent,
    FeatureStartBodyComponent,
    NotificationSettingsComponent,
    ServiceDirective,
    PageFrameComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let start = texts().strideoMarketingCampaign.start;
    <vylo-page-frame defaultHref="/">
      <vylo-feature-start-body
        icon="vylo-feature-strideo-star-l"
        [title]="start.title"
        [description]="start.description"
      >
        @if (offersPush || offersEmails) {
          <p>{{ start.notificationText }}</p>
          <vylo-notification-settings [showPush]="offersPush" [showEmail]="offersEmails" />
        }
      </vylo-feature-start-body>
      <vylo-button
        *vyloService="'StrideoMarketingCampaign'"
        [buttonText]="
          hasInsuranceDetails() ? start.requestPoints : texts().vyloPlus.eyeCatcher.COMPLETE_PROFILE.subtitle
        "
        (buttonClick)="requestPoints()"
      />
    </vylo-page-frame>
  `,
})
export class StrideoCampaignStartPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly hasInsuranceDetails = this.store.selectSignal(selectHasVavurLoaded);
  // As it was when the page opened: switching one on must not take the switch away.
  protected readonly offersPush = this.store.selectSignal(selectShowPushPermission)();
  protected readonly offersEmails = !this.store.selectSignal(selectEmailsAccepted)();

  protected requestPoints(): void {
    this.store.dispatch(strideoEmailReSendClicked({ showSuccessNotification: false }));
  }
}
