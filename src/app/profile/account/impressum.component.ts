import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { ProfileActions } from '../public/profile.actions';
import { selectImpressum } from '../public/profile.store';
import { LoadingContainerComponent } from '@vylo/ui/loading/loading-container.component';
import { ModalHeaderComponent } from '@vylo/ui/modals/modal-header.component';
import { ContentfulRtToHtmlPipe } from '@vylo/ui/rich-text/contentful-rt-to-html.pipe';

/** Who is behind the app. */
@Component({
  selector: 'vylo-impressum',
  imports: [ContentfulRtToHtmlPipe, LoadingContainerComponent, ModalHeaderComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-modal-header [title]="texts().auth.profile.moreButtons.imprint" (closeClick)="close()" />
    <vylo-loading-container [requestState]="request()">
      @if (request().data; as impressum) {
        <div class="rich-text" [innerHTML]="impressum.content | contentfulRtToHtml: impressum"></div>
      }
    </vylo-loading-container>
  `,
  host: { class: 'dialog stack' },
})
export class ImpressumComponent {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly request = this.store.selectSignal(selectImpressum);

  protected close(): void {
    this.store.dispatch(ProfileActions.closeModalImpressum());
  }
}
