import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  booleanAttribute,
  inject,
  input,
  linkedSignal,
  output,
} from '@angular/core';
import { toTrackingLabel, trackUiEvent } from '@vylo/core/tracking/ui-event-tracking';
import { IconComponent, type IconName } from '@vylo/ui/icon/icon.component';

let count = 0;
const stateOf = (isOpen: boolean) => (isOpen ? 'visible' : 'hidden');

/** A card whose header opens and closes its body. */
@Component({
  selector: 'vylo-accordion',
  imports: [IconComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './accordion.component.html',
  styleUrl: './accordion.component.scss',
})
export class AccordionComponent {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly open = input(false, { transform: booleanAttribute });
  readonly title = input<string>();
  readonly subtitle = input<string>();
  readonly titleIcon = input<IconName>();
  readonly trackingLabel = input<string>();

  /** The new state. The browser's own event of that name does not bubble. */
  // eslint-disable-next-line @angular-eslint/no-output-native
  readonly toggle = output<boolean>();

  protected readonly isOpen = linkedSignal(this.open);
  protected readonly bodyId = `vylo-accordion-${(count += 1)}`;

  protected flip(): void {
    const wasOpen = this.isOpen();
    this.isOpen.set(!wasOpen);
    this.toggle.emit(!wasOpen);
    trackUiEvent({
      element: this.element,
      schema: {
        trigger: 'select',
        label: toTrackingLabel(this.trackingLabel() || this.title()),
        component: 'card',
        component_event: 'card_state',
        start_state: stateOf(wasOpen),
        end_state: stateOf(!wasOpen),
      },
    });
  }
}
