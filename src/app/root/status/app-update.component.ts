import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { Store } from '@ngrx/store';
import type { RichText } from '@vylo/core/content/content.types';
import { closeUpdateModal } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ModalHeaderComponent } from '@vylo/ui/modals/modal-header.component';
import { ContentfulRtToHtmlPipe } from '@vylo/ui/rich-text/contentful-rt-to-html.pipe';
import { AppStoreLinkDirective } from './app-store-link.directive';

/** There is a newer version, and the user may go on without it. */
@Component({
  selector: 'vylo-app-update',
  imports: [AppStoreLinkDirective, ButtonComponent, ContentfulRtToHtmlPipe, ModalHeaderComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-modal-header [title]="texts().app.update.updateTitle" (closeClick)="close()" />
    <div class="rich-text" [innerHTML]="infoVersionMessage() | contentfulRtToHtml"></div>
    <vylo-button vyloAppStoreLink [buttonText]="texts().app.update.loadUpdate" />
  `,
  host: { class: 'dialog stack' },
})
export class AppUpdateComponent {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();

  readonly infoVersionMessage = input.required<RichText>();

  protected close(): void {
    this.store.dispatch(closeUpdateModal());
  }
}
