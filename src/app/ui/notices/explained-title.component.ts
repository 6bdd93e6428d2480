import { ChangeDetectionStrategy, Component, input, signal } from '@angular/core';
import { IconComponent } from '@vylo/ui/icon/icon.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';

/** A heading that says at a tap what stands below it. */
@Component({
  selector: 'vylo-explained-title',
  imports: [IconComponent, NoticeComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <h2>
      <button type="button" [attr.aria-expanded]="isOpen()" (click)="isOpen.set(!isOpen())">
        {{ title() }}
        <vylo-icon [name]="isOpen() ? 'vylo-essential-remove' : 'vylo-essential-info-outline'" />
      </button>
    </h2>
    @if (isOpen()) {
      <vylo-notice type="info" [infoText]="infoText()" />
    }
  `,
  styles: `
    :host {
      display: block;
    }

    button {
      display: flex;
      align-items: center;
      gap: var(--vylo-space-s);
      min-height: var(--vylo-target-size);
    }

    vylo-icon {
      flex: none;
      color: var(--vylo-color-info);
    }
  `,
})
export class ExplainedTitleComponent {
  readonly title = input.required<string>();
  /** Markup. */
  readonly infoText = input.required<string>();

  protected readonly isOpen = signal(false);
}
