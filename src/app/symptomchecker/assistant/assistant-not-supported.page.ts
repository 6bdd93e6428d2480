import { ChangeDetectionStrategy, Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { injectTexts } from '@vylo/core/texts/texts';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';

/** For those whose insurer does not offer the assistant. */
@Component({
  selector: 'vylo-not-supported',
  imports: [ButtonComponent, IonContent, IonFooter, PageResultContentComponent, PageToolbarComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar defaultHref="/" />
    <ion-content>
      <div class="flex-layout">
        <vylo-page-result-content
          icon="vylo-admin-fail"
          bigTitle
          [title]="texts().assistant.notSupported.title"
          [text]="texts().assistant.notSupported.text"
        />
      </div>
    </ion-content>
    <ion-footer>
      <vylo-button
        type="secondary"
        [buttonText]="texts().common.actions.close"
        buttonRouterLink="/page/home"
      />
    </ion-footer>
  `,
})
export class AssistantNotSupportedPage {
  protected readonly texts = injectTexts();
}
