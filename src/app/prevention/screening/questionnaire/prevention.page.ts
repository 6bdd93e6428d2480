import { ChangeDetectionStrategy, Component, computed, effect, inject, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { toTop } from '@vylo/core/navigation/to-top';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import type { AnsweredQuestion } from '../../public/prevention-question';
import { PreventionActions } from '../../public/prevention.actions';
import { selectAssessment, selectCurrentQuestion, selectIsDeciding } from '../../public/prevention.store';
import { PreventionResultComponent } from '../result/result.component';
import { PreventionQuestionComponent } from './question.component';

/** One question at a time, and what the answers lead to. */
@Component({
  selector: 'vylo-prevention',
  imports: [
    BlockBackDirective,
    ButtonComponent,
    IonContent,
    IonFooter,
    PageToolbarComponent,
    PreventionQuestionComponent,
    PreventionResultComponent,
    ServiceDirective,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './prevention.page.html',
  styles: `
    /* Mostly the rules are faster than anybody could read this. */
    [role='status'] {
      --delay: 400ms;
    }
  `,
})
export class PreventionPage {
  private readonly store = inject(Store);
  private readonly content = viewChild.required(IonContent);
  private readonly question = this.store.selectSignal(selectCurrentQuestion);

  protected readonly texts = injectTexts();
  protected readonly isPreviewUser = this.store.selectSignal(selectIsPreviewUser);
  protected readonly assessment = this.store.selectSignal(selectAssessment);
  protected readonly isDeciding = this.store.selectSignal(selectIsDeciding);
  protected readonly hasResult = computed(() => Boolean(this.assessment().result));
  /** One at most, as a list: each question gets a component of its own. */
  protected readonly questions = computed(() => {
    const question = this.question();
    return question && !this.hasResult() && !this.isDeciding() ? [question] : [];
  });
  /** Where nothing is recommended, such as for children, more answers would change nothing. */
  protected readonly canAnswerMore = computed(() => {
    const { recommendation, result } = this.assessment();
    return recommendation === 'unspecific' && Boolean(result?.length);
  });

  constructor() {
    effect(() => {
      this.questions();
      // What comes next begins at the top, however far somebody had scrolled.
      toTop(this.content());
    });
  }

  ionViewWillEnter(): void {
    this.store.dispatch(PreventionActions.mainPageEntered());
  }

  protected goBack(): void {
    this.store.dispatch(PreventionActions.goBack());
  }

  protected answer(question: AnsweredQuestion): void {
    this.store.dispatch(PreventionActions.selectAnswer({ question }));
  }

  protected readonly answerMore = (): void =>
    this.store.dispatch(PreventionActions.loadSpecificQuestionSetsFromResult());
}
