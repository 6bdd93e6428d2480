import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { ModalService } from '@vylo/core/modals/modal.service';
import { fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { TextareaComponent } from '@vylo/ui/fields/textarea.component';
import { ModalHeaderComponent } from '@vylo/ui/modals/modal-header.component';
import { CSAT_FEEDBACK_MODAL, type CsatServiceKey } from './csat-feedback';
import { StarRatingComponent } from './star-rating.component';

/** Asks how good a service was. Analytics hears the answers from the controls themselves. */
@Component({
  selector: 'vylo-csat-feedback-modal',
  imports: [
    ButtonComponent,
    ModalHeaderComponent,
    ReactiveFormsModule,
    StarRatingComponent,
    TextareaComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let feedback = texts().csatFeedback;
    <vylo-modal-header [title]="texts().common.modal.feedback.title" (closeClick)="onClose()" />
    <p id="csat-question">{{ feedback.title[serviceKey()] }}</p>
    <vylo-star-rating aria-labelledby="csat-question" [formControl]="currentRating" />
    @if (rating() !== null) {
      <div class="more">
        <div class="stack">
          <h3>{{ feedback.rating.thankYou }}</h3>
          <vylo-textarea
            data-track-allowcontent
            limitCharacters
            [formControl]="reasonControl"
            [label]="reasonLabel()"
            [placeholder]="texts().common.components.comment.placeholder"
            [textAreaMaxLength]="500"
          />
          <p class="small">{{ feedback.rating.disclaimer }}</p>
          <vylo-button [buttonText]="texts().common.actions.send" (buttonClick)="onSubmit()" />
        </div>
      </div>
    }
  `,
  styles: `
    .more {
      display: grid;
      grid-template-rows: 1fr;
      animation: grow 200ms ease-in;
    }

    .stack {
      min-height: 0;
    }

    .small {
      font: var(--vylo-text-secondary);
    }

    @keyframes grow {
      from {
        grid-template-rows: 0fr;
        overflow: hidden;
      }

      to {
        overflow: hidden;
      }
    }
  `,
  host: { class: 'dialog stack' },
})
export class CsatFeedbackModalComponent {
  private readonly modals = inject(ModalService);

  protected readonly texts = injectTexts();

  readonly serviceKey = input.required<CsatServiceKey>();

  protected readonly currentRating = new FormControl<number | null>(null);
  protected readonly reasonControl = new FormControl('');
  protected readonly rating = toSignal(this.currentRating.valueChanges, { initialValue: null });
  protected readonly reasonLabel = computed(() =>
    fillPlaceholders(this.texts().csatFeedback.rating.label, { rating: this.rating() ?? '' }),
  );

  protected onClose(): void {
    void this.modals.dismissSilently(CSAT_FEEDBACK_MODAL);
  }

  protected onSubmit(): void {
    // Analytics takes the reason when its field is left, and an iPhone leaves none for a button.
    if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
    void this.modals.dismissSilently(CSAT_FEEDBACK_MODAL, { rating: this.rating() });
  }
}
