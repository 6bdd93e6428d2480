import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  booleanAttribute,
  inject,
  input,
  output,
} from '@angular/core';
import { labelOfAnswer, trackingLabelFromElement } from '@vylo/core/tracking/ui-event-tracking';
import { trackSelection } from './track-selection';

/** An answer as a button. Who shows it says whether it is selected. */
@Component({
  selector: 'vylo-option',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <button
      type="button"
      [class.-selected]="selected()"
      [disabled]="disabled()"
      [attr.aria-label]="label()"
      [attr.aria-pressed]="selected()"
      (click)="tap()"
    >
      <ng-content>{{ label() }}</ng-content>
    </button>
  `,
  styleUrl: './option.component.scss',
})
export class OptionComponent {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly label = input<string>();
  readonly disabled = input(false, { transform: booleanAttribute });
  readonly selected = input(false, { transform: booleanAttribute });

  readonly vyloClick = output();

  protected tap(): void {
    this.vyloClick.emit();
    trackSelection({
      element: this.host,
      event: 'radio_select',
      label: labelOfAnswer(this.host, this.label() || trackingLabelFromElement(this.host)),
    });
  }
}
