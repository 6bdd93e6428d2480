import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { IonApp } from '@ionic/angular/ion-app';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { Store } from '@ngrx/store';
import { selectAppReady } from '@vylo/core/store/core.store';
import { selectLanguage } from '@vylo/onboarding/public/profile.selectors';

@Component({
  selector: 'vylo-root',
  imports: [IonApp, IonRouterOutlet],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-app [attr.lang]="language()">
      @if (isReady()) {
        <ion-router-outlet />
      }
    </ion-app>
  `,
})
export class AppComponent {
  private readonly store = inject(Store);
  private readonly ready = this.store.selectSignal(selectAppReady);

  protected readonly language = this.store.selectSignal(selectLanguage);
  protected readonly isReady = computed(() => this.ready());
}
