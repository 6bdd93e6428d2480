import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  computed,
  inject,
  input,
  signal,
} from '@angular/core';
import { fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { trackUiEvent } from '@vylo/core/tracking/ui-event-tracking';
import { trackButtonClick } from '@vylo/ui/buttons/track-button-click';
import { FieldControl } from '@vylo/ui/fields/field-control';
import { IconComponent } from '@vylo/ui/icon/icon.component';

/** A number of stars, from one up. */
@Component({
  selector: 'vylo-star-rating',
  imports: [IconComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (star of stars(); track star.rating) {
      <button
        type="button"
        [disabled]="field.isDisabled()"
        [attr.aria-label]="star.label"
        [attr.aria-pressed]="star.rating === rating()"
        (click)="rate(star.rating)"
      >
        <vylo-icon
          size="xxl"
          [name]="
            star.rating <= (rating() ?? 0) ? 'vylo-essential-rating' : 'vylo-essential-rating-unselected'
          "
        />
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      justify-content: center;
    }

    button {
      display: grid;
      place-items: center;
      min-width: var(--vylo-target-size);
      min-height: var(--vylo-target-size);
      color: var(--vylo-color-primary);
    }
  `,
  hostDirectives: [{ directive: FieldControl, inputs: ['disabled'] }],
  host: { role: 'group' },
})
export class StarRatingComponent {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly field = inject<FieldControl<number>>(FieldControl);
  private readonly texts = injectTexts();

  readonly maxRating = input(5);

  protected readonly rating = signal<number | null>(null);
  protected readonly stars = computed(() =>
    Array.from({ length: this.maxRating() }, (_, index) => {
      const rating = index + 1;
      const label = fillPlaceholders(this.texts().csatFeedback.rating.star, {
        rating,
        max: this.maxRating(),
      });
      return { rating, label };
    }),
  );

  constructor() {
    this.field.written.subscribe((rating) => this.rating.set(rating));
  }

  protected rate(rating: number): void {
    this.rating.set(rating);
    this.field.report(rating);
    this.field.touch();
    trackUiEvent({
      element: this.host,
      schema: {
        trigger: 'select',
        label: `${rating} of ${this.maxRating()}`,
        component: 'feedback',
        component_event: 'feedback_select',
      },
    });
    // Analytics counts the buttons from 0.
    trackButtonClick(this.host, `Rate ${rating - 1}`);
  }
}
