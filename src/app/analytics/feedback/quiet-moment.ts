import { inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { topOverlay } from '@vylo/core/modals/modal.service';
import { WaitingService } from '@vylo/core/modals/waiting.service';
import { selectUrl } from '@vylo/core/store/core.store';
import { selectAccountId, selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { type Observable, from, timer } from 'rxjs';
import { delayWhen, filter, first, skip, takeUntil } from 'rxjs/operators';

/** Milliseconds in which people arrive, or go on. */
const A_BREATH = 1000;
/** Where people come out when they leave something, and nothing is half done: the tabs, and a doctor's booking page. */
const RESTING_PLACES = /^\/(page|doctor\/appointment\/info)\//;

/**
 * For questions that nobody asked for. Emits the question once it has come and nothing else wants the user's attention.
 * Completes without it when the user is elsewhere by then: with the emergency numbers, in a form, or logged out.
 */
export function injectQuietMoment(): <Question>(coming: Promise<Question>) => Observable<Question> {
  const store = inject(Store);
  const waiting = inject(WaitingService);
  const url = store.selectSignal(selectUrl);
  const accountId = store.selectSignal(selectAccountId);
  const isPreview = store.selectSignal(selectIsPreviewUser);
  const accountChanged$ = store.select(selectAccountId).pipe(skip(1));

  const isTyping = () => document.activeElement?.matches('input, textarea') ?? false;
  const isAtRest = () =>
    accountId() !== undefined && !isPreview() && RESTING_PLACES.test(url()) && !isTyping();

  return (coming) =>
    from(coming).pipe(
      delayWhen(() => timer(A_BREATH, A_BREATH).pipe(first(() => !topOverlay() && !waiting.isWaiting()))),
      filter(isAtRest),
      takeUntil(accountChanged$),
    );
}
