import { inject } from '@angular/core';
import type { CanActivateFn } from '@angular/router';
import { Store } from '@ngrx/store';
import { onboardingNotCompleted } from '@vylo/core/store/core.actions';
import { type Observable, combineLatest } from 'rxjs';
import { first, map, tap } from 'rxjs/operators';
import { selectBasicInsurance, selectIsUserKnown } from './profile.selectors';
import type { BasicInsurance } from './user-profile';

/** Who has just come in by a link may have to wait for it. */
export function knownInsurance(): Observable<BasicInsurance | null | undefined> {
  const store = inject(Store);
  return combineLatest([store.select(selectBasicInsurance), store.select(selectIsUserKnown)]).pipe(
    first(([insurance, isUserKnown]) => Boolean(insurance?.insurerId) || isUserKnown),
    map(([insurance]) => insurance),
  );
}

/** Without an insurer nothing is offered on these pages: a stranger who comes by a link is welcomed first. */
export const insurerGuard: CanActivateFn = () => {
  const store = inject(Store);
  return knownInsurance().pipe(
    map((insurance) => Boolean(insurance?.insurerId)),
    tap((hasInsurer) => {
      if (!hasInsurer) store.dispatch(onboardingNotCompleted());
    }),
  );
};
