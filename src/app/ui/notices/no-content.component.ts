import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { IconComponent, type IconName } from '@vylo/ui/icon/icon.component';
import { HyperlinkPipe } from '@vylo/ui/rich-text/hyperlink.pipe';

/** Stands where a list would, when there is nothing to list. Screen readers say so at once. */
@Component({
  selector: 'vylo-no-content',
  imports: [HyperlinkPipe, IconComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <span class="picture"><vylo-icon [name]="icon()" size="xxl" /></span>
    @if (title()) {
      <h3>{{ title() }}</h3>
    }
    @if (text()) {
      <p [innerHTML]="text() | hyperlink"></p>
    }
    <ng-content />
  `,
  host: { role: 'status' },
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      align-items: center;
      gap: var(--vylo-space-s);
      margin-top: 2rem;
      text-align: center;
    }

    .picture {
      display: grid;
      place-items: center;
      width: 5rem;
      height: 5rem;
      border-radius: 50%;
      background: var(--vylo-color-primary-tint);
      color: var(--vylo-color-primary);
    }

    h3 {
      margin-top: var(--vylo-space-s);
      font: var(--vylo-text-heading);
    }

    p {
      color: var(--vylo-color-neutral-80);
    }
  `,
})
export class NoContentComponent {
  readonly icon = input.required<IconName>();
  readonly title = input<string>();
  /** Markup. */
  readonly text = input<string>();
}
