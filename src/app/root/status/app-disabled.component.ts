import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import type { RichText } from '@vylo/core/content/content.types';
import { ContentfulRtToHtmlPipe } from '@vylo/ui/rich-text/contentful-rt-to-html.pipe';

/** The maker has switched the app off for a while. It goes by itself when the app is back. */
@Component({
  selector: 'vylo-app-disabled',
  imports: [ContentfulRtToHtmlPipe, IonContent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-content>
      <main class="message" [innerHTML]="disabledMessage() | contentfulRtToHtml"></main>
    </ion-content>
  `,
  styles: `
    main {
      display: flex;
      flex-direction: column;
      justify-content: center;
      gap: var(--vylo-space-m);
      min-height: 100%;
      padding: var(--vylo-space-xxl) var(--vylo-page-padding);
      text-align: center;
    }
  `,
})
export class AppDisabledComponent {
  readonly disabledMessage = input.required<RichText>();
}
