import { ChangeDetectionStrategy, Component } from '@angular/core';
import { openOutside } from '@vylo/core/device/open-outside';
import { environment } from '@vylo/core/settings/environment';
import { PlaceholderPipe } from '@vylo/core/texts/placeholder.pipe';
import { formatPhoneNumber } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { FeatureStartBodyComponent } from '@vylo/services/widgets/feature-start-body.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';

/** The insurer's own line. */
@Component({
  selector: 'vylo-ostrel-hotline',
  imports: [ButtonComponent, FeatureStartBodyComponent, PageFrameComponent, PlaceholderPipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame defaultHref="/">
      <vylo-feature-start-body
        featureType="OSTREL_HOTLINE"
        [description]="texts().telemedicine.ostrelHotline.text"
        [providedBy]="texts().common.messages.serviceProvidedBy + ' Ostrel'"
      />
      <vylo-button
        icon="vylo-essential-phone"
        [buttonText]="texts().telemedicine.callNow | placeholder: { number }"
        (buttonClick)="call()"
      />
    </vylo-page-frame>
  `,
})
export class OstrelHotlinePage {
  protected readonly texts = injectTexts();
  protected readonly number = formatPhoneNumber(environment.hotlines.ostrel);

  protected call(): void {
    openOutside(`tel:${environment.hotlines.ostrel}`);
  }
}
