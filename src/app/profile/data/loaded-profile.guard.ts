import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { Store } from '@ngrx/store';
import { selectIsProfileLoaded } from '../public/profile.selectors';

/** A form that starts empty would ask for everything again: the page before it waits for the profile. */
export const loadedProfileGuard: CanActivateFn = () =>
  inject(Store).selectSignal(selectIsProfileLoaded)() || inject(Router).parseUrl('/auth/profile/data');
