import {
  ChangeDetectionStrategy,
  Component,
  EventEmitter,
  Output,
  booleanAttribute,
  input,
} from '@angular/core';
import type { IconName } from '@vylo/ui/icon/icon.component';
import { ItemContentComponent } from '@vylo/ui/lists/item-content.component';

let count = 0;

/** A white card. It can be tapped, and shows so, once somebody listens to `clickCard`. */
@Component({
  selector: 'vylo-card',
  imports: [ItemContentComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (clickCard.observed) {
      <!-- Lies behind the content, which may hold controls of its own; its clicks reach the card like all others. -->
      <button
        type="button"
        [disabled]="disabled()"
        [attr.aria-label]="title() || description()"
        [attr.aria-describedby]="title() ? descriptionIds : null"
      ></button>
    }
    <vylo-item-content
      [id]="contentId"
      [icon]="icon()"
      [externalImage]="externalImage()"
      [title]="title()"
      [titleIcon]="titleIcon()"
      [subtitle]="subtitle()"
      [subtitleIcon]="subtitleIcon()"
      [description]="description()"
      [detailIcon]="clickCard.observed ? detailIcon() : undefined"
    >
      <ng-content />
    </vylo-item-content>
  `,
  styleUrl: './card.component.scss',
  host: { '[class.-disabled]': 'disabled()', '(click)': 'tap()' },
})
export class CardComponent {
  readonly icon = input<IconName>();
  readonly externalImage = input<string>();
  readonly title = input<string>();
  readonly titleIcon = input<IconName>();
  /** Markup. */
  readonly subtitle = input<string>();
  readonly subtitleIcon = input<IconName>();
  readonly description = input<string>();
  readonly detailIcon = input<IconName>('vylo-essential-chevron');
  readonly disabled = input(false, { transform: booleanAttribute });

  /** Not a signal output: those cannot tell whether anybody listens. */
  @Output() readonly clickCard = new EventEmitter<void>();

  protected readonly contentId = `vylo-card-${++count}`;
  /** Tells cards of the same title apart, such as medicines by their strength. */
  protected readonly descriptionIds = ['subtitle', 'text', 'more']
    .map((part) => `${this.contentId}-${part}`)
    .join(' ');

  protected tap(): void {
    if (!this.disabled()) this.clickCard.emit();
  }
}
