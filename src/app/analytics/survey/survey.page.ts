import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  Injector,
  afterNextRender,
  computed,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { isSecondTap } from '@vylo/core/device/second-tap';
import { goTo } from '@vylo/core/navigation/go-to';
import { toTop } from '@vylo/core/navigation/to-top';
import { go } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { OptionComponent } from '@vylo/ui/choices/option.component';
import { RadioGroupComponent } from '@vylo/ui/choices/radio-group.component';
import { TextareaComponent } from '@vylo/ui/fields/textarea.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { StepBarComponent } from '@vylo/ui/page/step-bar.component';

const { maxLength, required } = Validators;
const answer = (...validators: (typeof required)[]) => new FormControl('', { nonNullable: true, validators });

/**
 * What people think of the app as a whole. The answers live as long as the page does;
 * analytics hears of them from the fields themselves.
 */
@Component({
  selector: 'vylo-customer-satisfaction-1',
  imports: [
    BlockBackDirective,
    ButtonComponent,
    IonContent,
    IonFooter,
    OptionComponent,
    PageToolbarComponent,
    RadioGroupComponent,
    ReactiveFormsModule,
    StepBarComponent,
    TextareaComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './survey.page.html',
  styleUrl: './survey.page.scss',
})
export class SurveyPage {
  private readonly content = viewChild.required(IonContent);
  private readonly page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly scores = [
    ['0', '1', '2', '3', '4'],
    ['5', '6', '7', '8', '9', '10'],
  ];
  protected readonly maxLength = 500;
  protected readonly totalSteps = 3;
  protected readonly currentStep = signal(1);

  protected readonly page1Form = new FormGroup({
    question1: answer(required),
    question2: answer(maxLength(this.maxLength)),
  });
  protected readonly page2Form = new FormGroup({
    question3: answer(required),
    question4: answer(required, maxLength(this.maxLength)),
  });
  protected readonly page3Form = new FormGroup({
    question5: answer(maxLength(this.maxLength)),
    question6: answer(maxLength(this.maxLength)),
  });

  protected readonly feelings = computed(() => {
    const { answer1, answer2, answer3 } = this.texts().customerSatisfactionSurvey.questions.question3;
    return [answer1, answer2, answer3].map((label, index) => ({ label, value: `${index + 1}` }));
  });

  protected isNextButtonDisabled(): boolean {
    return [this.page1Form, this.page2Form, this.page3Form][this.currentStep() - 1]?.invalid ?? true;
  }

  protected onBack(): void {
    this.show(Math.max(this.currentStep() - 1, 1));
  }

  protected onNext(event: Event): void {
    // A second tap would skip the step that has just come.
    if (isSecondTap(event)) return;
    // Analytics takes a text when its field is left, and an iPhone leaves none for a button.
    if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
    if (this.currentStep() < this.totalSteps) return this.show(this.currentStep() + 1);
    // The filled form goes: nobody comes back to it.
    const extras = { replaceUrl: true };
    this.store.dispatch(go({ path: ['/customer-satisfaction-survey/success'], extras }));
  }

  private show(step: number): void {
    this.currentStep.set(step);
    toTop(this.content());
    afterNextRender(() => this.goToQuestion(), { injector: this.injector });
  }

  private goToQuestion(): void {
    const question = this.page.querySelector<HTMLElement>('form h2, form label');
    if (question) goTo(question);
  }
}
