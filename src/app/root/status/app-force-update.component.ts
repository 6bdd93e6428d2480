import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { RichText } from '@vylo/core/content/content.types';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { EmergencyLineComponent } from '@vylo/ui/notices/emergency-line.component';
import { ContentfulRtToHtmlPipe } from '@vylo/ui/rich-text/contentful-rt-to-html.pipe';
import { AppStoreLinkDirective } from './app-store-link.directive';

/** This version no longer works. There is no way past this message but the update. */
@Component({
  selector: 'vylo-app-force-update',
  imports: [AppStoreLinkDirective, ButtonComponent, ContentfulRtToHtmlPipe, EmergencyLineComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <h2>{{ texts().app.update.updateRequiredTitle }}</h2>
    <div class="rich-text" [innerHTML]="minVersionMessage() | contentfulRtToHtml"></div>
    <vylo-emergency-line />
    <vylo-button vyloAppStoreLink [buttonText]="texts().app.update.loadUpdate" />
  `,
  host: { class: 'dialog stack' },
})
export class AppForceUpdateComponent {
  protected readonly texts = injectTexts();

  readonly minVersionMessage = input.required<RichText>();
}
