import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  booleanAttribute,
  inject,
  input,
  output,
  signal,
} from '@angular/core';
import { trackUiEvent } from '@vylo/core/tracking/ui-event-tracking';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { IconComponent } from '@vylo/ui/icon/icon.component';

/** Asks once whether a text helped. */
@Component({
  selector: 'vylo-feedback',
  imports: [ButtonComponent, IconComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './feedback.component.html',
  styleUrl: './feedback.component.scss',
  host: { 'aria-live': 'polite' },
})
export class FeedbackComponent {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  protected readonly texts = injectTexts();

  readonly rateTitle = input<string>();
  readonly feedbackTitle = input<string>();
  /** Without the offer to write something. */
  readonly ratingOnly = input(false, { transform: booleanAttribute });

  readonly rate = output<boolean>();
  readonly openFeedback = output();

  protected readonly status = signal<'rate' | 'feedback' | 'thanks'>('rate');

  protected answer(isHelpful: boolean): void {
    this.status.set(this.ratingOnly() ? 'thanks' : 'feedback');
    this.rate.emit(isHelpful);
    trackUiEvent({
      element: this.element,
      schema: {
        trigger: 'select',
        label: isHelpful ? 'yes' : 'no',
        component: 'feedback',
        component_event: 'feedback_select',
      },
    });
  }

  protected write(): void {
    this.status.set('thanks');
    this.openFeedback.emit();
  }
}
