import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { RouterLink } from '@angular/router';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectVavurUnreadIcon } from '@vylo/home/public/layout.store';
import { CobrandingLogoComponent } from '@vylo/ui/buttons/cobranding-logo.component';
import { IconComponent } from '@vylo/ui/icon/icon.component';
import { SosButtonComponent } from './sos-button.component';

/** The top of every tab: whose app it is, help in an emergency, and the user's own data. */
@Component({
  selector: 'vylo-tab-toolbar',
  imports: [CobrandingLogoComponent, IconComponent, IonToolbar, RouterLink, SosButtonComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-toolbar>
      <div>
        <vylo-cobranding-logo />
        <vylo-sos-button />
        @if (hasNews()) {
          <a routerLink="/auth" [attr.aria-label]="texts().layout.common.profileWithNews">
            <vylo-icon name="vylo-essential-profile-unread" size="xl" />
          </a>
        } @else {
          <a routerLink="/auth" [attr.aria-label]="texts().layout.common.profile">
            <vylo-icon name="vylo-essential-profile" size="xl" />
          </a>
        }
      </div>
    </ion-toolbar>
  `,
  styles: `
    div {
      display: flex;
      align-items: center;
      gap: var(--vylo-space-s);
      padding-inline-start: var(--vylo-space-s);
    }

    vylo-cobranding-logo {
      margin-inline-end: auto;
    }

    a {
      display: grid;
      place-items: center;
      width: var(--vylo-target-size);
      height: var(--vylo-target-size);
      border-radius: 50%;
      color: var(--vylo-color-neutral-100);
    }
  `,
})
export class TabToolbarComponent {
  protected readonly texts = injectTexts();
  protected readonly hasNews = inject(Store).selectSignal(selectVavurUnreadIcon);
}
