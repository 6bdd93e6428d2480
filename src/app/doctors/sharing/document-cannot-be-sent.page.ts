import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { backAnimated } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';

/** The document is too large for a doctor's mailbox. */
@Component({
  selector: 'vylo-document-cannot-be-sent',
  imports: [ButtonComponent, PageFrameComponent, PageResultContentComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let document = texts().doctor.document;
    <vylo-page-frame headless>
      <vylo-page-result-content
        bigTitle
        icon="vylo-admin-fail"
        [title]="document.cannotBeSent.title"
        [text]="document.cannotBeSent.body"
      />
      <vylo-button [buttonText]="document.actions.backToDossier" (buttonClick)="leave()" />
    </vylo-page-frame>
  `,
})
export class DocumentCannotBeSentPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();

  protected leave(): void {
    this.store.dispatch(backAnimated({ path: ['/page/dossier'] }));
  }
}
