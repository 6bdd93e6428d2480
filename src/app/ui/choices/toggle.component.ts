import {
  ChangeDetectionStrategy,
  Component,
  EventEmitter,
  Output,
  booleanAttribute,
  input,
  linkedSignal,
} from '@angular/core';
import { toTrackingLabel } from '@vylo/core/tracking/ui-event-tracking';
import { trackSelection } from './track-selection';

let count = 0;

/**
 * A switch. Who listens to `vyloClick` decides what a tap means and sets `checked`;
 * for everybody else it goes on and off by itself and tells `vyloChange`.
 */
@Component({
  selector: 'vylo-toggle',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (label()) {
      <label class="label" [for]="id" [id]="id + '-label'">{{ label() }}</label>
    }
    <div class="row">
      <label [for]="id" [id]="id + '-description'">{{ description() }}</label>
      <button
        type="button"
        role="switch"
        [id]="id"
        [disabled]="disabled()"
        [attr.aria-checked]="isOn()"
        [attr.aria-labelledby]="id + '-label ' + id + '-description'"
        (click)="tap($event)"
      >
        <span class="knob"></span>
      </button>
    </div>
    <ng-content />
  `,
  styleUrl: './toggle.component.scss',
  host: { '[class.-disabled]': 'disabled()' },
})
export class ToggleComponent {
  readonly label = input<string>();
  readonly description = input<string>();
  readonly disabled = input(false, { transform: booleanAttribute });
  readonly checked = input(false, { transform: booleanAttribute });

  @Output() readonly vyloChange = new EventEmitter<CustomEvent<{ checked: boolean }>>();
  @Output() readonly vyloClick = new EventEmitter<Event>();

  protected readonly id = `vylo-toggle-${++count}`;
  protected readonly isOn = linkedSignal(() => this.checked());

  protected tap(event: Event): void {
    const isOn = !this.isOn();
    trackSelection({
      element: event.target as Element,
      event: 'toggle_select',
      label: toTrackingLabel(this.label() ?? '') || 'unknown',
      isActive: isOn,
    });
    if (this.vyloClick.observed) {
      this.vyloClick.emit(event);
    } else {
      this.isOn.set(isOn);
      this.vyloChange.emit(new CustomEvent('change', { detail: { checked: isOn } }));
    }
  }
}
