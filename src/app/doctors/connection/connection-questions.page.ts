import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { ItemCardSmallComponent } from '@vylo/booking/widgets/item-card-small.component';
import { go } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectIsTessanQuadrixOrNoModel } from '@vylo/profile/public/profile.selectors';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { StepBarComponent } from '@vylo/ui/page/step-bar.component';
import { DoctorConnectActions } from '../public/doctor-connect.actions';
import { ConnectState, selectDoctorConnectState } from '../public/doctor-connect.store';
import { injectPageDoctor } from '../public/page-doctor';
import { getSharingPartnerName } from '../public/provider-rules';
import { ConnectionQuestion } from './connection-questions';

/** Makes sure that the practice knows the user. */
@Component({
  selector: 'vylo-doctor-connection-questions-page',
  imports: [
    ButtonComponent,
    IonContent,
    IonFooter,
    ItemCardSmallComponent,
    NoticeComponent,
    PageToolbarComponent,
    ServiceDirective,
    StepBarComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let questions = texts().doctor.connect.questions;
    <vylo-page-toolbar defaultHref="/doctor/search">
      @if (mayHaveQuadrix()) {
        <vylo-step-bar [numberOfSteps]="2" [currentStep]="isLast ? 2 : 1" />
      }
    </vylo-page-toolbar>
    <ion-content>
      <div class="flex-layout stack">
        <h1>{{ isLast ? questions.isThisYourDoctor : questions.alreadyBeenThere }}</h1>
        <vylo-item-card-small icon="vylo-feature-document-sharing-s" [title]="name()" />
        @if (isLast) {
          <vylo-notice type="info" [infoText]="questions.tessanQuadrixInfo" />
        }
      </div>
    </ion-content>
    <ion-footer>
      <vylo-button
        *vyloService="'DoctorDocumentSharingOndavia'; checksCompleted: connect"
        type="secondary"
        trackingLabel="answer"
        [buttonText]="texts().common.actions.yes"
        (buttonClick)="connect()"
      />
      <vylo-button
        type="secondary"
        trackingLabel="answer"
        [buttonText]="texts().common.actions.no"
        (buttonClick)="goOn()"
      />
    </ion-footer>
  `,
})
export class ConnectionQuestionsPage {
  private readonly store = inject(Store);
  private readonly page = injectPageDoctor('id');
  private readonly asked = this.store.selectSignal(selectDoctorConnectState);

  protected readonly texts = injectTexts();
  protected readonly mayHaveQuadrix = this.store.selectSignal(selectIsTessanQuadrixOrNoModel);
  protected readonly isLast =
    inject(ActivatedRoute).snapshot.paramMap.get('questionId') === ConnectionQuestion.IS_THIS_YOUR_DOCTOR;
  protected readonly name = computed(() => getSharingPartnerName(this.page.doctor()));

  protected readonly connect = (): void => {
    const doctor = this.page.doctor();
    if (!doctor) return;
    const { doctorId, connectState } = this.asked();
    // A second tap, or back from the page that waits: one request is enough.
    const isAsked = doctorId === doctor.id && connectState === ConnectState.LOADING;
    this.store.dispatch(
      isAsked
        ? go({ path: ['/doctor/list', doctor.id, 'connection', 'sent'] })
        : DoctorConnectActions.connectWithDoctorClicked({ doctor }),
    );
  };

  protected goOn(): void {
    const questions = ['/doctor/list', this.page.doctorId, 'connection', 'questions'];
    const path =
      this.mayHaveQuadrix() && !this.isLast
        ? [...questions, ConnectionQuestion.IS_THIS_YOUR_DOCTOR]
        : [...questions, ConnectionQuestion.ALREADY_BEEN_THERE, 'result'];
    this.store.dispatch(go({ path }));
  }
}
