import { registerLocaleData } from '@angular/common';
import { HTTP_INTERCEPTORS, provideHttpClient, withInterceptorsFromDi } from '@angular/common/http';
import localeDeCH from '@angular/common/locales/de-CH';
import {
  type ApplicationRef,
  type DoBootstrap,
  ErrorHandler,
  LOCALE_ID,
  NgModule,
  inject,
  provideAppInitializer,
  provideZonelessChangeDetection,
} from '@angular/core';
import { BrowserModule, REMOVE_STYLES_ON_COMPONENT_DESTROY } from '@angular/platform-browser';
import { RouteReuseStrategy } from '@angular/router';
import { IonicRouteStrategy } from '@ionic/angular/ionic-route-strategy';
import { NavController } from '@ionic/angular/nav-controller';
import { EFFECTS_ERROR_HANDLER, EffectsModule } from '@ngrx/effects';
import { NavigationActionTiming, RouterState, StoreRouterConnectingModule } from '@ngrx/router-store';
import { META_REDUCERS, StoreModule } from '@ngrx/store';
import { AppRoutingModule } from './app-routing.module';
import { ApiInterceptor } from './identity/public/api.interceptor';
import { keepEffectAlive } from './core/logger/effects-error-handler';
import { GlobalErrorHandler } from './core/logger/global-error-handler';
import { environment } from './core/settings/environment';
import { AppComponent } from './root/app.component';
import { AppEffects } from './root/app.effects';
import { RouterEffects } from './root/navigation/router.effects';
import { SteadyNavController } from './root/navigation/steady-nav-controller';
import { WebPageEffects } from './root/navigation/web-page.effects';
import { StartEffects } from './root/start/start.effects';
import { SessionCheckEffects } from './identity/session/session-check.effects';
import { LayoutEffects } from './home/layout/layout.effects';
import { LayoutTapsEffects } from './home/layout/layout-taps.effects';
import { snowPlowServiceProvider } from './analytics/public/noop-snow-plow.service';
import { appInitializerFactory } from './root/start/app-initializer';
import { provideKit } from './root/start/provide-kit';
import { metaReducers, reducerFactory, rootReducers } from './root/root-store';
import { SecondWaveService } from './root/start/second-wave.service';

registerLocaleData(localeDeCH);

const isAnimated = environment.pageAnimations && !matchMedia('(prefers-reduced-motion: reduce)').matches;

/** What the first screen needs. All else comes right after it, see second-wave.module.ts. */
@NgModule({
  imports: [
    BrowserModule,
    StoreModule.forRoot(rootReducers, {
      metaReducers,
      reducerFactory,
      runtimeChecks: {
        strictStateImmutability: true,
        strictStateSerializability: true,
        strictActionImmutability: true,
        strictActionSerializability: false,
        strictActionTypeUniqueness: true,
      },
    }),
    EffectsModule.forRoot([
      AppEffects,
      LayoutEffects,
      // Told later, a tap would lead away from where somebody has gone since, such as the emergency numbers.
      LayoutTapsEffects,
      RouterEffects,
      SessionCheckEffects,
      StartEffects,
      WebPageEffects,
    ]),
    StoreRouterConnectingModule.forRoot({
      routerState: RouterState.Minimal,
      navigationActionTiming: NavigationActionTiming.PostActivation,
    }),
    AppRoutingModule,
  ],
  providers: [
    provideZonelessChangeDetection(),
    provideKit({
      mode: 'ios',
      backButtonText: '',
      animated: isAnimated,
      // The kit ends no swipe that moves nothing: the page would count as left, and stay.
      swipeBackEnabled: isAnimated,
      // What a modal is opened with reaches its signal inputs, too.
      useSetInputAPI: true,
    }),
    provideHttpClient(withInterceptorsFromDi()),
    snowPlowServiceProvider,
    provideAppInitializer(() => appInitializerFactory()()),
    { provide: META_REDUCERS, useFactory: () => inject(SecondWaveService).catchUp, multi: true },
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
    { provide: NavController, useClass: SteadyNavController },
    { provide: HTTP_INTERCEPTORS, useClass: ApiInterceptor, multi: true },
    { provide: ErrorHandler, useClass: GlobalErrorHandler },
    { provide: EFFECTS_ERROR_HANDLER, useValue: keepEffectAlive },
    { provide: LOCALE_ID, useValue: 'de-CH' },
    // Taking styles away and back makes the browser look at the whole page again.
    { provide: REMOVE_STYLES_ON_COMPONENT_DESTROY, useValue: false },
  ],
})
export class AppModule implements DoBootstrap {
  /** Not by `bootstrap` above: a rebuild takes no standalone component there, and leaves the page white. */
  ngDoBootstrap(app: ApplicationRef): void {
    app.bootstrap(AppComponent);
  }
}
