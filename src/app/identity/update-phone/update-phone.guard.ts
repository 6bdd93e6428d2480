import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { type MemoizedSelector, Store } from '@ngrx/store';

/** Who opens a later step at once, by a link or a reload, begins at the start. */
export const onlyIf =
  (selectIsReady: MemoizedSelector<object, boolean>): CanActivateFn =>
  () =>
    inject(Store).selectSignal(selectIsReady)() || inject(Router).parseUrl('/auth/update-phone/login');
