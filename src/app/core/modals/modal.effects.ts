import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { goAsRoot, resetApp } from '@vylo/core/store/core.actions';
import { EMPTY, fromEvent, merge } from 'rxjs';
import { delay, filter, tap } from 'rxjs/operators';
import { ActionSheetService } from './action-sheet.service';
import { ModalService, leaveOverlays, leaveTopOverlay, topOverlay } from './modal.service';

const LOGIN_PAGE = /^\/?auth\/login$/;

/** A step through the browser's history. Only newer browsers tell of it before they take it. */
interface HistoryStep extends Event {
  navigationType: 'push' | 'reload' | 'replace' | 'traverse';
  /** Asked for by the browser's own buttons, not by the app. Firefox never says so. */
  userInitiated: boolean;
  destination: { index: number };
}
const { navigation: browserHistory } = window as {
  navigation?: EventTarget & { currentEntry: { index: number } };
};
const isFirefox = navigator.userAgent.includes('Firefox/');

@Injectable()
export class ModalEffects {
  private readonly actions$ = inject(Actions);
  private readonly modals = inject(ModalService);
  private readonly sheets = inject(ActionSheetService);

  /** A lost session leads to the login page; nothing of it may stay open above. */
  readonly closeForSessionEnd$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(resetApp, goAsRoot),
        filter((action) => action.type === resetApp.type || LOGIN_PAGE.test(action.path.join('/'))),
        tap(() => {
          this.modals.closeForSessionEnd();
          this.sheets.closeForSessionEnd();
          document.querySelectorAll('ion-popover').forEach((menu) => void menu.dismiss());
        }),
      ),
    { dispatch: false },
  );

  /** As on a phone: what lies above the page goes first. */
  readonly closeBeforeGoingBack$ = createEffect(
    () =>
      (browserHistory ? fromEvent<HistoryStep>(browserHistory, 'navigate') : EMPTY).pipe(
        filter((step) => step.navigationType === 'traverse' && (step.userInitiated || isFirefox)),
        filter(() => topOverlay() !== undefined),
        tap((step) => {
          if (step.cancelable) step.preventDefault();
          else returnFrom(step);
          leaveTopOverlay();
        }),
      ),
    { dispatch: false },
  );

  /** Where the browser doesn't tell before, the page behind is gone already. */
  readonly closeWithPage$ = createEffect(
    () => (browserHistory ? EMPTY : fromEvent(window, 'popstate')).pipe(tap(() => void leaveOverlays())),
    { dispatch: false },
  );

  /** Of two overlays that close at the same time the kit takes neither for the last: the page would stay hidden from screen readers. */
  readonly uncoverPage$ = createEffect(
    () =>
      merge(
        ...['Alert', 'ActionSheet', 'Loading', 'Modal', 'Popover'].map((kind) =>
          fromEvent(document, `ion${kind}DidDismiss`),
        ),
      ).pipe(
        delay(0),
        filter(() => topOverlay() === undefined),
        tap(() => {
          document.querySelector('ion-router-outlet')?.removeAttribute('aria-hidden');
          document.body.classList.remove('backdrop-no-scroll');
        }),
      ),
    { dispatch: false },
  );
}

/** Without a tap in between the browser does not wait again. It goes, and returns before the router hears of it. */
function returnFrom({ destination }: HistoryStep): void {
  const steps = (browserHistory?.currentEntry.index ?? 0) - destination.index;
  const onNextStep = (act: () => void) =>
    window.addEventListener(
      'popstate',
      (event) => {
        event.stopImmediatePropagation();
        act();
      },
      { capture: true, once: true },
    );
  onNextStep(() => {
    onNextStep(() => undefined);
    history.go(steps);
  });
}
