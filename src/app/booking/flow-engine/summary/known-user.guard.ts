import { inject } from '@angular/core';
import type { CanActivateFn } from '@angular/router';
import { Store } from '@ngrx/store';
import { selectIsUserKnown } from '@vylo/profile/public/profile.selectors';
import { first } from 'rxjs/operators';

/** For a form that begins with what the profile holds. */
export const knownUserGuard: CanActivateFn = () =>
  inject(Store).select(selectIsUserKnown).pipe(first(Boolean));
