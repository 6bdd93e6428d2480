import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ShowWhenDirective } from '@vylo/ui/directives/show-when.directive';
import { IconComponent, type IconName } from '@vylo/ui/icon/icon.component';
import { HyperlinkPipe } from '@vylo/ui/rich-text/hyperlink.pipe';

/** Stands where a list would, when there is nothing to list. */
@Component({
  selector: 'vylo-no-content',
  imports: [ButtonComponent, HyperlinkPipe, IconComponent, ShowWhenDirective],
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
    @if (buttonText()) {
      <vylo-button
        *vyloShowWhen="'isRegistered'"
        type="secondary"
        [buttonText]="buttonText()"
        (buttonClick)="noContentBtnClick.emit()"
      />
    }
  `,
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

    vylo-button {
      align-self: stretch;
      margin-top: var(--vylo-space-m);
    }
  `,
})
export class NoContentComponent {
  readonly icon = input.required<IconName>();
  readonly title = input<string>();
  /** Markup. */
  readonly text = input<string>();
  readonly buttonText = input<string>();

  readonly noContentBtnClick = output();
}
