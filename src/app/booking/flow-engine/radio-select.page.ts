import { ChangeDetectionStrategy, Component, type OnDestroy, computed, inject, signal } from '@angular/core';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { RadioGroupComponent } from '@vylo/ui/choices/radio-group.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { GenericStepDirective } from './generic-step.directive';

/** Answers may say something about the user's health: analytics learns only what was asked. */
const TRACKING_LABELS = new Map([
  ['chooseServiceType', 'service_label'],
  ['chooseSpecialty', 'specialty_label'],
]);

/** One answer of a list, such as the kind of treatment. */
@Component({
  selector: 'vylo-generic-radio-select',
  imports: [ButtonComponent, CardComponent, PageFrameComponent, RadioGroupComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  hostDirectives: [GenericStepDirective],
  template: `
    <vylo-page-frame
      largeTitle
      defaultHref="/"
      confirmClose
      [title]="step.data()?.title"
      [isBusy]="step.loading()"
      (leave)="step.abortFlow()"
    >
      @if (step.data()?.subTitle; as subTitle) {
        <h2>{{ subTitle }}</h2>
      }
      <vylo-card>
        <vylo-radio-group
          [attr.aria-label]="step.data()?.subTitle || step.data()?.title"
          [options]="radios()"
          [selectedRadio]="answer()?.id"
          [labelForTracking]="trackingLabel"
          (vyloChange)="treatment.set($event)"
        />
      </vylo-card>
      <vylo-button
        [buttonText]="step.data()?.nextButtonText || texts().common.actions.continue"
        [disabled]="!answer()"
        [loading]="step.loading()"
        (buttonClick)="step.completeStep(answer())"
      />
    </vylo-page-frame>
  `,
})
export class GenericRadioSelectPage implements OnDestroy {
  protected readonly step = inject<GenericStepDirective<'RADIO_SELECT'>>(GenericStepDirective);
  protected readonly texts = injectTexts();
  protected readonly trackingLabel = TRACKING_LABELS.get(this.step.stepId) ?? 'unknown';

  protected readonly treatment = signal(this.step.loadStepData<{ treatment: unknown }>().treatment);
  /** After a change in an earlier step the answer of before may not be offered any more. */
  protected readonly answer = computed(() =>
    this.step.data()?.options.find(({ id }) => id === this.treatment()),
  );
  protected readonly radios = computed(() =>
    this.step.data()?.options.map(({ id, label, description }) => ({ value: id, label, description })),
  );

  ngOnDestroy(): void {
    this.step.saveStepData({ treatment: this.treatment() });
  }
}
