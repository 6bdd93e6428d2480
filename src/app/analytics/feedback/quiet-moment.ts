import { inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { topOverlay } from '@vylo/core/modals/modal.service';
import { WaitingService } from '@vylo/core/modals/waiting.service';
import { selectUrl } from '@vylo/core/store/core.store';
import { selectAccountId, selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { type Observable, timer } from 'rxjs';
import { filter, first, skip, takeUntil } from 'rxjs/operators';

/** Milliseconds in which people arrive, or go on. */
const A_BREATH = 1000;
/** Where people come out when they leave something, and nothing is half done: the tabs, and a doctor's booking page. */
const RESTING_PLACES = /^\/(page|doctor\/appointment\/info)\//;

/**
 * For questions that nobody asked for. Emits as soon as nothing else wants the user's attention, and completes
 * without a value when the user is elsewhere by then: with the emergency numbers, in a form, or logged out.
 */
export function injectQuietMoment(): () => Observable<unknown> {
  const store = inject(Store);
  const waiting = inject(WaitingService);
  const url = store.selectSignal(selectUrl);
  const accountId = store.selectSignal(selectAccountId);
  const isPreview = store.selectSignal(selectIsPreviewUser);
  const accountChanged$ = store.select(selectAccountId).pipe(skip(1));

  const isTyping = () => document.activeElement?.matches('input, textarea') ?? false;
  const isAtRest = () =>
    accountId() !== undefined && !isPreview() && RESTING_PLACES.test(url()) && !isTyping();

  return () =>
    timer(A_BREATH, A_BREATH).pipe(
      first(() => !topOverlay() && !waiting.isWaiting()),
      filter(isAtRest),
      takeUntil(accountChanged$),
    );
}
