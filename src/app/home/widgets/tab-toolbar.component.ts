import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { RouterLink } from '@angular/router';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectVavurUnreadIcon } from '@vylo/home/public/layout.store';
import { CobrandingLogoComponent } from './cobranding-logo.component';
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
        <a
          routerLink="/auth"
          [class.-unread]="hasNews()"
          [attr.aria-label]="
            hasNews() ? texts().layout.common.profileWithNews : texts().layout.common.profile
          "
        >
          <vylo-icon
            size="xl"
            [name]="hasNews() ? 'vylo-essential-profile-unread' : 'vylo-essential-profile'"
          />
        </a>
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

    .-unread {
      position: relative;

      &::after {
        content: '';
        position: absolute;
        inset: 2px 2px auto auto;
        width: 10px;
        height: 10px;
        border: 2px solid var(--vylo-color-neutral-20);
        border-radius: 50%;
        background: var(--vylo-color-danger);
        box-sizing: content-box;
      }
    }
  `,
})
export class TabToolbarComponent {
  protected readonly texts = injectTexts();
  protected readonly hasNews = inject(Store).selectSignal(selectVavurUnreadIcon);
}
