import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { type Selector, Store } from '@ngrx/store';

/** For pages that need what came before them: whoever opens one by a link, or after a reload, begins elsewhere. */
export const onlyIf =
  (selectIsReady: Selector<object, unknown>, otherwise: string): CanActivateFn =>
  () =>
    Boolean(inject(Store).selectSignal(selectIsReady)()) || inject(Router).parseUrl(otherwise);
