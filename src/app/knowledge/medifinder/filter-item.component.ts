import { ChangeDetectionStrategy, Component, booleanAttribute, input, output, signal } from '@angular/core';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CheckboxComponent } from '@vylo/ui/choices/checkbox.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';

/** One filter to tick. What needs an explanation has one behind a button. */
@Component({
  selector: 'vylo-filter-item',
  imports: [ButtonComponent, CheckboxComponent, NoticeComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <div>
      <vylo-checkbox
        [label]="title()"
        [checked]="active()"
        [disabled]="!count()"
        (vyloChange)="toggle.emit($event)"
      />
      @if (infoText()) {
        <vylo-button
          iconOnly
          size="small"
          type="transparent"
          [icon]="isInfoOpen() ? 'vylo-essential-remove' : 'vylo-essential-info-outline'"
          [buttonText]="texts().common.messages.info + ': ' + title()"
          (buttonClick)="isInfoOpen.set(!isInfoOpen())"
        />
      }
    </div>
    @if (isInfoOpen()) {
      <vylo-notice
        type="info"
        [infoText]="infoText()"
        [linkText]="linkText()"
        (lnkClick)="linkClick.emit()"
      />
    }
  `,
  styles: `
    :host {
      display: block;
    }

    div {
      display: flex;
      align-items: center;
    }

    vylo-checkbox {
      flex: 1;
    }
  `,
})
export class FilterItemComponent {
  protected readonly texts = injectTexts();

  readonly title = input.required<string>();
  readonly active = input(false, { transform: booleanAttribute });
  /** How many hits it would leave. One that leaves none cannot be changed. */
  readonly count = input<number>();
  readonly infoText = input<string>();
  readonly linkText = input('');

  // The browser's own event of that name does not bubble.
  // eslint-disable-next-line @angular-eslint/no-output-native
  readonly toggle = output<boolean>();
  readonly linkClick = output();

  protected readonly isInfoOpen = signal(false);
}
