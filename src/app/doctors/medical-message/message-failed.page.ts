import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { backAnimated } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';

/** The message did not get through, and waits as it was written. */
@Component({
  selector: 'vylo-medical-message-sent-failure',
  imports: [BlockBackDirective, ButtonComponent, IonContent, IonFooter, PageResultContentComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-content>
      <main class="flex-layout" vyloBlockBack (backPress)="leave()">
        <vylo-page-result-content
          bigTitle
          icon="vylo-admin-fail"
          [title]="texts().medicalMessage.sendingFailedTitle"
          [text]="texts().medicalMessage.sendingFailedDescription"
        />
      </main>
    </ion-content>
    <ion-footer>
      <vylo-button [buttonText]="texts().medicalMessage.backToMessage" (buttonClick)="leave()" />
    </ion-footer>
  `,
})
export class MessageFailedPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();

  protected leave(): void {
    this.store.dispatch(backAnimated({ path: ['/medical-message/compose-message'] }));
  }
}
