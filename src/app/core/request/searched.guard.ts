import { inject } from '@angular/core';
import { type CanActivateFn, RedirectCommand, Router } from '@angular/router';
import { Store } from '@ngrx/store';
import type { RequestState } from './request-state';

/** Who opens the results of a search by a link, or after a reload, has not searched yet: the form comes first. */
export const searchedGuard =
  (selectSearch: (state: object) => RequestState<unknown>, searchPage: string): CanActivateFn =>
  () => {
    const { loading, success, error } = inject(Store).selectSignal(selectSearch)();
    const form = inject(Router).parseUrl(searchPage);
    return loading || success || Boolean(error) || new RedirectCommand(form, { replaceUrl: true });
  };
