import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import type { LeaveCheck } from '@vylo/identity/public/unsaved-changes.guard';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import { EmergencyLineComponent } from '@vylo/ui/notices/emergency-line.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import type { Observable } from 'rxjs';
import { type ChatAnswer, ChatCategory, ChatItemCode } from '../public/chat-item';
import { SymptomcheckerActions } from '../public/symptomchecker.actions';
import {
  selectCanChangeLastAnswer,
  selectChatCategory,
  selectChatHistory,
  selectFailure,
  selectHasPatient,
  selectIsEmergency,
  selectIsResultLost,
  selectLoading,
  selectNextQuestion,
} from '../public/symptomchecker.store';
import { SymptomcheckerMainRecommendationComponent } from '../result/main-recommendation.component';
import { EMERGENCY_OUTCOME } from '../result/triage-outcome';
import type { SelectedAnswer } from './answer.component';
import { QuestionComponent } from './question.component';

/** The dialog, one question at a time. */
@Component({
  selector: 'vylo-symptomchecker',
  imports: [
    BlockBackDirective,
    ButtonComponent,
    EmergencyLineComponent,
    IonContent,
    NoticeComponent,
    PageToolbarComponent,
    QuestionComponent,
    SymptomcheckerMainRecommendationComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './symptomchecker.page.html',
  styles: `
    /* Mostly the next question is there before anybody could read this. */
    [role='status'] {
      --delay: 400ms;
    }

    /* Seen only by those who were elsewhere when the result came. */
    .evaluated {
      --delay: 1s;
    }
  `,
})
export class SymptomcheckerPage implements LeaveCheck {
  private readonly modals = inject(ModalHelperService);
  private readonly store = inject(Store);
  private readonly stage = this.store.selectSignal(selectChatCategory);
  private readonly question = this.store.selectSignal(selectNextQuestion);

  protected readonly texts = injectTexts();
  protected readonly history = this.store.selectSignal(selectChatHistory);
  protected readonly canChangeLastAnswer = this.store.selectSignal(selectCanChangeLastAnswer);
  protected readonly hasPatient = this.store.selectSignal(selectHasPatient);
  protected readonly isLoading = this.store.selectSignal(selectLoading);
  /** Help has to be called now, whether the result comes or not. */
  protected readonly isEmergency = this.store.selectSignal(selectIsEmergency);
  protected readonly failure = this.store.selectSignal(selectFailure);
  protected readonly isResultLost = this.store.selectSignal(selectIsResultLost);
  protected readonly emergency = EMERGENCY_OUTCOME;
  protected readonly isEvaluated = computed(() => this.stage() === ChatCategory.Scoring);
  /** One at most, as a list: each question gets a component of its own. */
  protected readonly questions = computed(() => {
    const question = this.question();
    return question ? [question] : [];
  });

  constructor() {
    this.start();
  }

  ionViewWillEnter(): void {
    this.store.dispatch(SymptomcheckerActions.symptomcheckerPageEntered());
  }

  /** However the page is left, the answers are gone then. */
  vyloCanLeave(): boolean | Observable<boolean> {
    const isNothingLost = this.isEvaluated() || this.isEmergency() || this.history().length === 0;
    return isNothingLost || this.modals.openConfirmQuitProcess();
  }

  protected start(): void {
    this.store.dispatch(SymptomcheckerActions.startAssessment());
  }

  protected changeLastAnswer(): void {
    this.store.dispatch(SymptomcheckerActions.changeLastAnswer());
  }

  protected pressBackButton(): void {
    this.store.dispatch(SymptomcheckerActions.changeLastAnswerFromAndroidBackButton());
  }

  protected toggle({ answer }: { answer: ChatAnswer }): void {
    this.store.dispatch(SymptomcheckerActions.toggleRelatedSymptomAnswer({ answer }));
  }

  protected answer({ chatItem: { code, answers }, selectedAnswer }: SelectedAnswer): void {
    if (code === ChatItemCode.RELATED_SYMPTOM_LIST) {
      this.store.dispatch(SymptomcheckerActions.selectSymptoms({ symptoms: answers }));
    } else if (selectedAnswer && code === ChatItemCode.CHAPTER_TREE) {
      this.store.dispatch(SymptomcheckerActions.chooseMainSymptom({ symptomCode: selectedAnswer.code }));
    } else if (selectedAnswer) {
      const answer = { questionCode: code, answerCode: selectedAnswer.code };
      this.store.dispatch(SymptomcheckerActions.provideAnswer(answer));
    }
  }
}
