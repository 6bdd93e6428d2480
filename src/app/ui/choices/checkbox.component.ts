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
import { labelOfAnswer, trackingLabelFromElement } from '@vylo/core/tracking/ui-event-tracking';
import { FieldControl } from '@vylo/ui/fields/field-control';
import { IconComponent, type IconName } from '@vylo/ui/icon/icon.component';
import { trackSelection } from './track-selection';

/** A box to tick. Its text may hold links. */
@Component({
  selector: 'vylo-checkbox',
  imports: [IconComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <input
      #box
      type="checkbox"
      [checked]="isChecked()"
      [disabled]="field.isDisabled()"
      [attr.aria-required]="required() || null"
      [attr.aria-labelledby]="field.id"
      (click)="$event.stopPropagation()"
      (change)="flip(); box.checked = isChecked()"
    />
    @if (icon(); as icon) {
      <vylo-icon [name]="icon" />
    }
    <span class="text" [id]="field.id">{{ label() }}<ng-content /></span>
  `,
  styleUrl: './checkbox.component.scss',
  hostDirectives: [{ directive: FieldControl, inputs: ['disabled'] }],
  host: { '[class.-disabled]': 'field.isDisabled()', '(click)': 'tapRow($event)' },
})
export class CheckboxComponent {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly field = inject<FieldControl<boolean>>(FieldControl);

  readonly label = input<string>();
  readonly icon = input<IconName>();
  readonly checked = input(false, { transform: booleanAttribute });
  /** Nothing goes on without it. */
  readonly required = input(false, { transform: booleanAttribute });
  readonly trackingLabel = input<string>();

  readonly vyloChange = output<boolean>();

  protected readonly isChecked = linkedSignal(() => this.checked());

  constructor() {
    this.field.written.subscribe((value) => this.isChecked.set(Boolean(value)));
  }

  /** The whole row is the target; a link in it stays a link. */
  protected tapRow({ target }: Event): void {
    const isLink = target instanceof Element && target.closest('a') !== null;
    if (!isLink && !this.field.isDisabled()) this.flip();
  }

  protected flip(): void {
    const isChecked = !this.isChecked();
    this.isChecked.set(isChecked);
    this.field.report(isChecked);
    this.field.touch();
    this.vyloChange.emit(isChecked);
    trackSelection({
      element: this.host,
      event: 'checkbox_select',
      label:
        this.trackingLabel() || labelOfAnswer(this.host, this.label() || trackingLabelFromElement(this.host)),
      isActive: isChecked,
    });
  }
}
