import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { IconComponent, type IconName } from '@vylo/ui/icon/icon.component';

/** With whom, or what, a page is about. */
@Component({
  selector: 'vylo-item-card-small',
  imports: [CardComponent, IconComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-card>
      <div>
        <strong>{{ title() }}</strong>
        <vylo-icon [name]="icon()" size="l" />
      </div>
    </vylo-card>
  `,
  styles: `
    :host {
      display: block;
    }

    div {
      display: flex;
      align-items: center;
      justify-content: space-between;
      gap: var(--vylo-space-m);
    }

    strong {
      min-width: 0;
      font: var(--vylo-text-body-strong);
      overflow-wrap: break-word;
    }

    vylo-icon {
      color: var(--vylo-color-primary);
    }
  `,
})
export class ItemCardSmallComponent {
  readonly title = input.required<string>();
  readonly icon = input.required<IconName>();
}
