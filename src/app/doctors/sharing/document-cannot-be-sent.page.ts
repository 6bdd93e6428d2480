import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { backAnimated } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';

/** The document is too large for a doctor's mailbox. */
@Component({
  selector: 'vylo-document-cannot-be-sent',
  imports: [ButtonComponent, IonContent, IonFooter, PageResultContentComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let document = texts().doctor.document;
    <ion-content>
      <div class="flex-layout">
        <vylo-page-result-content
          bigTitle
          icon="vylo-admin-fail"
          [title]="document.cannotBeSent.title"
          [text]="document.cannotBeSent.body"
        />
      </div>
    </ion-content>
    <ion-footer>
      <vylo-button [buttonText]="document.actions.backToDossier" (buttonClick)="leave()" />
    </ion-footer>
  `,
})
export class DocumentCannotBeSentPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();

  protected leave(): void {
    this.store.dispatch(backAnimated({ path: ['/page/dossier'] }));
  }
}
