import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { openExternalAppOrStore } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { TessanTimeFrameActions } from '../public/tessan-time-frame.actions';
import { selectTimeframeRequest } from '../public/tessan-time-frame.store';
import { TimeFrameOutcomeComponent } from './time-frame-outcome.component';

/** Whether the insurer knows about the emergency now. */
@Component({
  selector: 'vylo-time-frame-emergency-result',
  imports: [ButtonComponent, IonContent, IonFooter, PageToolbarComponent, TimeFrameOutcomeComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar />
    <ion-content>
      <vylo-time-frame-outcome
        [success]="texts().tessanTimeFrame.emergency.success"
        [error]="texts().tessanTimeFrame.emergency.error"
        [known]="texts().tessanTimeFrame.dossier.detailsEmergency"
      />
    </ion-content>
    @if (request().success) {
      <ion-footer>
        <vylo-button
          [buttonText]="texts().tessanTimeFrame.common.openMyTessanApp"
          (buttonClick)="openMyTessan()"
        />
        <vylo-button
          type="secondary"
          [buttonText]="texts().tessanTimeFrame.common.backToSymptomchecker"
          (buttonClick)="goBack()"
        />
      </ion-footer>
    } @else if (request().error) {
      <ion-footer>
        <vylo-button
          [buttonText]="texts().tessanTimeFrame.common.backToSymptomchecker"
          (buttonClick)="goBack()"
        />
        <vylo-button
          type="secondary"
          buttonRouterLink="/telemedicine/call-intro"
          [buttonText]="texts().services.CALL_TELMED.title"
        />
      </ion-footer>
    }
  `,
})
export class TimeFrameEmergencyResultPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly request = this.store.selectSignal(selectTimeframeRequest);

  protected openMyTessan(): void {
    this.store.dispatch(openExternalAppOrStore.openMyTessan());
  }

  protected goBack(): void {
    this.store.dispatch(TessanTimeFrameActions.backToAssessmentClicked());
  }
}
