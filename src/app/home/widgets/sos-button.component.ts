import { ChangeDetectionStrategy, Component } from '@angular/core';
import { RouterLink } from '@angular/router';
import { injectTexts } from '@vylo/core/texts/texts';
import { IconComponent } from '@vylo/ui/icon/icon.component';

/** Leads to the emergency numbers from wherever the user is. */
@Component({
  selector: 'vylo-sos-button',
  imports: [IconComponent, RouterLink],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <a routerLink="/sos" [attr.aria-label]="'SOS: ' + texts().layout.sos.title">
      <vylo-icon name="vylo-feature-sos" size="xxl" />
    </a>
  `,
  styles: `
    a {
      display: grid;
      place-items: center;
      min-width: min(4rem, 22vw);
      min-height: var(--vylo-target-size);
      border-radius: var(--vylo-border-radius-round);
      background: var(--vylo-color-danger-contrast);
      color: var(--vylo-color-danger);

      &:active {
        filter: brightness(0.88);
      }
    }

    vylo-icon {
      --vylo-icon-size: min(2rem, 13vw);
    }
  `,
})
export class SosButtonComponent {
  protected readonly texts = injectTexts();
}
