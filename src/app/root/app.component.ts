import {
  ApplicationRef,
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  inject,
  signal,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import {
  type Event,
  NavigationCancel,
  NavigationCancellationCode,
  NavigationEnd,
  NavigationError,
  Router,
} from '@angular/router';
import { IonApp } from '@ionic/angular/ion-app';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { Actions, ofType } from '@ngrx/effects';
import { Store, createSelector } from '@ngrx/store';
import { DebugService } from '@vylo/analytics/public/debug.service';
import { NativeAppService } from '@vylo/core/device/native-app.service';
import { NativeScreenService } from '@vylo/core/device/native-screen.service';
import { PLATFORM } from '@vylo/core/device/platform';
import { logger } from '@vylo/core/logger/logger';
import { WaitingService } from '@vylo/core/modals/waiting.service';
import { RoutingStateService } from '@vylo/core/navigation/routing-state.service';
import { isDev } from '@vylo/core/settings/app-utils';
import { appPaused, appResumedBeforeUnlock, launchHandled } from '@vylo/core/store/core.actions';
import { selectAppReady, selectAppState, selectUrl } from '@vylo/core/store/core.store';
import { selectCoBrandingTheme } from '@vylo/home/public/layout.store';
import { Auth0LoginService } from '@vylo/identity/public/auth0-login.service';
import { LockScreenActions, selectLocked } from '@vylo/identity/public/lock-screen.store';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { selectLanguage } from '@vylo/profile/public/profile.selectors';
import { from, merge, race, timer } from 'rxjs';
import { filter, map } from 'rxjs/operators';
import { DebugMenuComponent } from './debug-menu.component';
import { keepTranslationsCurrent } from './language/translated-page';
import { DeepLinkService } from './navigation/deep-link.service';
import { pressEnterOnce } from './navigation/held-enter';
import { keepFocusNearby } from './navigation/lost-focus';
import { startPagesAtTheirHeading } from './navigation/page-start';
import { isOpenPage } from './session/lost-session.guard';
import { SecondWaveService } from './start/second-wave.service';
import { StartFailureComponent } from './start/start-failure.component';

/** A phone that does not tell by then which link opened the app must not hold up the start. Milliseconds. */
const LAUNCH_TIMEOUT = 1000;

const selectIsAtSos = createSelector(selectUrl, (url) => /^\/sos(\?|$)/.test(url));

const hasNoOutcome = (event: Event): boolean =>
  event instanceof NavigationError ||
  (event instanceof NavigationCancel && event.code === NavigationCancellationCode.GuardRejected);

@Component({
  selector: 'vylo-root',
  imports: [DebugMenuComponent, IonApp, IonRouterOutlet, StartFailureComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-app [class]="['plt-' + platform, theme()]" [class.-covered]="isCovered()" [inert]="isCovered()">
      @if (!hasTexts() || hasNoPage() || isIncomplete()) {
        <vylo-start-failure />
      } @else if (isReady()) {
        <ion-router-outlet [class.-covered]="isLocked()" (stackDidChange)="onPage()" />
      }
      @if (isWaiting()) {
        <div
          class="coming"
          role="progressbar"
          [attr.aria-label]="state().translations?.common?.messages?.loading"
        ></div>
      }
      @if (isDev && debug.showDebugMenu()) {
        @defer (on immediate) {
          <vylo-debug-menu />
        }
      }
    </ion-app>
    @if (!isReady()) {
      <!-- From here the kit leads the focus back into the lock screen, which has no page behind it yet. -->
      <span tabindex="0"></span>
    }
  `,
  styles: `
    .-covered {
      opacity: 0;
      transition: none;
    }

    /* Above every dialog. */
    .coming {
      position: fixed;
      z-index: 100000;
      inset: var(--ion-safe-area-top, 0) 0 auto;
      height: 4px;
      background: linear-gradient(90deg, transparent, var(--vylo-color-primary), transparent) 0 / 50% repeat-x;
      animation: coming 1.2s linear infinite;
    }

    @keyframes coming {
      to {
        background-position-x: 100vw;
      }
    }
  `,
  host: {
    '(document:pointerdown)': 'redraw($event)',
    '(document:keydown.enter)': 'redraw($event)',
    '(document:keydown.space)': 'redraw($event)',
  },
})
export class AppComponent {
  private readonly store = inject(Store);
  private readonly secondWave = inject(SecondWaveService);
  private readonly visited = inject(RoutingStateService);
  private readonly screen = inject(ApplicationRef);
  private readonly url = this.store.selectSignal(selectUrl);
  private readonly isAtSos = this.store.selectSignal(selectIsAtSos);
  protected readonly state = this.store.selectSignal(selectAppState);
  protected readonly isWaiting = inject(WaitingService).isWaiting;

  protected readonly platform = inject(PLATFORM);
  protected readonly theme = this.store.selectSignal(selectCoBrandingTheme);
  protected readonly debug = inject(DebugService);
  protected readonly isDev = isDev();
  protected readonly isReady = this.store.selectSignal(selectAppReady);
  protected readonly hasTexts = computed(() => Boolean(this.state().translations));
  /** Not even the first page could be fetched. */
  protected readonly hasNoPage = toSignal(
    inject(Router).events.pipe(
      filter((event) => event instanceof NavigationEnd || event instanceof NavigationError),
      map((event) => event instanceof NavigationError && this.visited.getHistory().length === 0),
    ),
  );
  /** The emergency numbers do without the rest of the app. */
  protected readonly isIncomplete = computed(() => this.secondWave.isOutOfReach() && !this.isAtSos());
  private readonly locked = this.store.selectSignal(selectLocked);
  /** The lock screen takes a moment to rise, and waits for a forced update. The emergency numbers are no secret. */
  protected readonly isLocked = computed(() => this.locked() && !this.isAtSos());
  /** From the moment a session is given up until the login page shows, nobody sees what was open. */
  protected readonly isCovered = signal(false);

  constructor() {
    // Stays through the moment in which a reset has emptied the profile.
    const language = this.store.selectSignal(selectLanguage);
    effect(() => (document.documentElement.lang = language() ?? document.documentElement.lang));

    inject(NativeScreenService)
      .uncover()
      .catch((error: unknown) => logger.error('Uncovering the app failed', error));

    const app = inject(NativeAppService);
    app.resumed$.subscribe(() => this.store.dispatch(appResumedBeforeUnlock()));
    app.paused$.subscribe(() => this.store.dispatch(appPaused()));

    this.visited.startListen();
    // A phone hands each link to whoever listens first.
    inject(Auth0LoginService);
    const launch = inject(DeepLinkService)
      .registerListeners()
      .catch((error: unknown) => logger.error('Reading the launch link failed', error));
    race(from(launch), timer(LAUNCH_TIMEOUT)).subscribe(() => this.store.dispatch(launchHandled()));

    inject(Actions)
      .pipe(ofType(LockScreenActions.sessionVerificationCancelled, SharedAuthActions.userSessionExpired))
      .subscribe(() => {
        this.isCovered.set(!isOpenPage(this.url()));
        // Without movement the lock screen is gone before the next drawing.
        this.screen.tick();
      });

    // No page comes before somebody unlocks the app, leads on or updates it, and all of them wait for this.
    merge(
      inject(Actions).pipe(ofType(LockScreenActions.appLocked)),
      inject(Router).events.pipe(filter(hasNoOutcome)),
    ).subscribe(() => void this.secondWave.load());

    startPagesAtTheirHeading();
    keepFocusNearby();
    pressEnterOnce();
    keepTranslationsCurrent();
  }

  /** The second of two quick taps must find what the first has changed, however busy the phone is. */
  protected redraw({ isTrusted }: Pick<UIEvent, 'isTrusted'>): void {
    if (isTrusted) this.screen.tick();
  }

  protected onPage(): void {
    document.getElementById('logo')?.remove();
    if (isOpenPage(this.url())) this.isCovered.set(false);
    void this.secondWave.load();
  }
}
