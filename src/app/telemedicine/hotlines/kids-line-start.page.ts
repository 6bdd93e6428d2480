import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { PlaceholderPipe } from '@vylo/core/texts/placeholder.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectLanguage } from '@vylo/profile/public/profile.selectors';
import { FeatureStartBodyComponent } from '@vylo/services/widgets/feature-start-body.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { callKidsLine, kidsLineNumber } from './call-kids-line';

/** Medgate's line for children and young people. */
@Component({
  selector: 'vylo-medgate-kids-line-start',
  imports: [ButtonComponent, FeatureStartBodyComponent, NoticeComponent, PageFrameComponent, PlaceholderPipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame defaultHref="/">
      <vylo-notice type="info" [infoText]="texts().common.service.labels.paidFeature" />
      @if (isForeign()) {
        <vylo-notice type="warning" [infoText]="texts().telemedicine.medgateKidsLine.start.languageWarning" />
      }
      <vylo-feature-start-body
        featureType="MEDGATE_KIDS_LINE"
        [description]="texts().telemedicine.medgateKidsLine.start.text"
        [providedBy]="texts().common.messages.serviceProvidedBy + ' Medgate'"
      />
      <vylo-button
        icon="vylo-essential-phone"
        [buttonText]="texts().telemedicine.medgateKidsLine.actions.call | placeholder: { number }"
        (buttonClick)="call()"
      />
      <vylo-button
        type="secondary"
        buttonRouterLink="/telemedicine/medgate-kids-line-info"
        [buttonText]="texts().common.actions.informYourself"
      />
    </vylo-page-frame>
  `,
})
export class KidsLineStartPage {
  private readonly language = inject(Store).selectSignal(selectLanguage);

  protected readonly texts = injectTexts();
  protected readonly call = callKidsLine;
  protected readonly number = kidsLineNumber;
  /** The line speaks German only. */
  protected readonly isForeign = computed(() => this.language() !== 'de');
}
