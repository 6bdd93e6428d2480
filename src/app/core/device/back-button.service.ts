import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { Platform } from '@ionic/angular/platform';
import { Store } from '@ngrx/store';
import { exitApp, goAsRoot, showExitToast } from '@vylo/core/store/core.actions';

/**
 * Android's back button where nothing is left to go back to: from another tab it leads home, and there two presses
 * leave the app. A page that was opened by a link has an arrow that knows where to go.
 */
@Injectable({ providedIn: 'root' })
export class BackButtonService {
  private readonly platform = inject(Platform);
  private readonly router = inject(Router);
  private readonly store = inject(Store);

  /** Milliseconds. */
  readonly timePeriodToExit = 2000;
  lastTimeBackPress = 0;

  registerBackButtonEvent(): void {
    // The lowest priority of all: every screen, modal and page before it may take the press.
    this.platform.backButton.subscribeWithPriority(-1, () => this.leaveTab());
  }

  private leaveTab(): void {
    const [page = ''] = this.router.url.split(/[?#]/);
    if (!page.startsWith('/page/')) {
      this.pressArrow();
    } else if (page !== '/page/home') {
      this.store.dispatch(goAsRoot({ path: ['/page/home'] }));
    } else if (Date.now() - this.lastTimeBackPress < this.timePeriodToExit) {
      this.store.dispatch(exitApp());
    } else {
      this.lastTimeBackPress = Date.now();
      this.store.dispatch(showExitToast());
    }
  }

  private pressArrow(): void {
    const arrow = document.querySelector<HTMLElement>('.ion-page:not(.ion-page-hidden) ion-back-button');
    // Where there was a page before, the kit is on its way to it.
    if (arrow && !this.router.currentNavigation()) arrow.click();
  }
}
