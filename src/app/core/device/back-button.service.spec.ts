import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { Actions } from '@ngrx/effects';
import { exitApp, goAsRoot, showExitToast } from '@vylo/core/store/core.actions';
import { setUpApp } from '../../../testing/app';
import { BackButtonService } from './back-button.service';

const goHome = goAsRoot({ path: ['/page/home'] });

describe('back button of the phone', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  it.each([
    { url: '/page/home', pause: 1500, then: [showExitToast(), exitApp()] },
    { url: '/page/home?trackingGroup=40', pause: 1500, then: [showExitToast(), exitApp()] },
    { url: '/page/home', pause: 2500, then: [showExitToast(), showExitToast()] },
    { url: '/page/guide?from=/page/home', pause: 1500, then: [goHome, goHome] },
    { url: '/dossier/page/home', pause: 1500, then: [] },
  ])('pressed twice on $url with $pause ms between', ({ url, pause, then }) => {
    setUpApp([{ provide: Router, useValue: { url } }]);
    const seen = vi.fn();
    TestBed.inject(Actions).subscribe(seen);
    TestBed.inject(BackButtonService).registerBackButtonEvent();
    const press = () =>
      document.dispatchEvent(
        new CustomEvent('ionBackButton', {
          detail: {
            register: (_priority: number, handler: (next: () => void) => void) => handler(() => undefined),
          },
        }),
      );

    press();
    vi.advanceTimersByTime(pause);
    press();
    expect(seen.mock.calls.map(([action]) => action)).toEqual(then);
  });
});
