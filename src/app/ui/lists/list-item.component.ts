import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  booleanAttribute,
  inject,
  input,
} from '@angular/core';
import {
  type TrackingBusinessObject,
  trackUiEvent,
  trackingLabelFromElement,
} from '@vylo/core/tracking/ui-event-tracking';
import { IconComponent, type IconName } from '@vylo/ui/icon/icon.component';

/**
 * A row that leads somewhere. Bind the click or the router link on the element itself.
 * Rows that follow each other form one card.
 */
@Component({
  selector: 'vylo-list-item',
  imports: [IconComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './list-item.component.html',
  styleUrl: './list-item.component.scss',
  host: {
    '[class.-disabled]': 'disabled()',
    // The button inside takes the focus, not the router link's host.
    '[attr.tabindex]': '-1',
    '(click)': 'track()',
  },
})
export class ListItemComponent {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly icon = input<IconName>();
  readonly label = input<string>();
  /** Markup. */
  readonly note = input<string>();
  readonly noteIcon = input<IconName>();
  readonly showChevronIcon = input(true, { transform: booleanAttribute });
  readonly disabled = input(false, { transform: booleanAttribute });
  readonly iconEnd = input<IconName | null>();
  /** The choice that holds now: it has a tick. */
  readonly isCurrent = input(false);
  readonly trackingObject = input<TrackingBusinessObject>();
  /** For rows whose label names a person, a practice or a document. */
  readonly trackingLabel = input<string>();

  protected track(): void {
    const object = this.trackingObject();
    trackUiEvent({
      element: this.element,
      schema: {
        trigger: 'select',
        label: this.trackingLabel() || this.label() || trackingLabelFromElement(this.element),
        component: 'list',
        component_event: 'list_select',
      },
      businessObjects: object ? [object] : [],
    });
  }
}
