import { ChangeDetectionStrategy, Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { injectTexts } from '@vylo/core/texts/texts';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';

/** The list of approvals may be old. */
@Component({
  selector: 'vylo-sync-error',
  imports: [ButtonComponent, IonContent, IonFooter, PageResultContentComponent, PageToolbarComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar />
    <ion-content>
      <main class="flex-layout">
        <vylo-page-result-content
          bigTitle
          icon="vylo-admin-fail"
          [title]="texts().appointmentApproval.syncError.title"
          [text]="texts().appointmentApproval.syncError.body"
        />
      </main>
    </ion-content>
    <ion-footer>
      <vylo-button
        buttonRouterLink="/appointment-approval/overview"
        routerDirection="back"
        [buttonText]="texts().common.actions.continue"
      />
    </ion-footer>
  `,
})
export class SyncErrorPage {
  protected readonly texts = injectTexts();
}
