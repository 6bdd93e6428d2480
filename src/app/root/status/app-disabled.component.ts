import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import type { RichText } from '@vylo/core/content/content.types';
import { EmergencyLineComponent } from '@vylo/ui/notices/emergency-line.component';
import { ContentfulRtToHtmlPipe } from '@vylo/ui/rich-text/contentful-rt-to-html.pipe';

/** The maker has switched the app off for a while. It goes by itself when the app is back. */
@Component({
  selector: 'vylo-app-disabled',
  imports: [ContentfulRtToHtmlPipe, EmergencyLineComponent, IonContent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-content>
      <div class="page">
        <img src="/assets/img/logo-mark.svg" alt="Vylo" />
        <div class="message stack" [innerHTML]="disabledMessage() | contentfulRtToHtml"></div>
        <vylo-emergency-line />
      </div>
    </ion-content>
  `,
  styles: `
    .page {
      display: flex;
      flex-direction: column;
      justify-content: center;
      gap: var(--vylo-space-xxl);
      min-height: 100%;
      padding: var(--vylo-space-xxl) var(--vylo-page-padding);
      text-align: center;
    }

    img {
      align-self: center;
      width: min(8rem, 20vh);
    }
  `,
})
export class AppDisabledComponent {
  readonly disabledMessage = input.required<RichText>();
}
