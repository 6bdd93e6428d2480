import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { Store } from '@ngrx/store';
import type { RichText } from '@vylo/core/content/content.types';
import { closeUpdateModal } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ContentfulRtToHtmlPipe } from '@vylo/ui/rich-text/contentful-rt-to-html.pipe';
import { AppStoreLinkDirective } from './app-store-link.directive';

/** There is a newer version, and the user may go on without it. */
@Component({
  selector: 'vylo-app-update',
  imports: [AppStoreLinkDirective, ButtonComponent, ContentfulRtToHtmlPipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <header>
      <h2>{{ texts().app.update.updateTitle }}</h2>
      <vylo-button
        iconOnly
        type="transparent"
        icon="vylo-essential-close"
        [buttonText]="texts().common.actions.close"
        (buttonClick)="close()"
      />
    </header>
    <div class="message" [innerHTML]="infoVersionMessage() | contentfulRtToHtml"></div>
    <vylo-button vyloAppStoreLink [buttonText]="texts().app.update.loadUpdate" />
  `,
  styleUrl: './status-modal.scss',
})
export class AppUpdateComponent {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();

  readonly infoVersionMessage = input.required<RichText>();

  protected close(): void {
    this.store.dispatch(closeUpdateModal());
  }
}
