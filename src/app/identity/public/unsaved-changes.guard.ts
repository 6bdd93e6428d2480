import { Injectable, inject } from '@angular/core';
import type { ActivatedRouteSnapshot, CanDeactivate, RouterStateSnapshot } from '@angular/router';
import { Store } from '@ngrx/store';
import { selectIsLoggedIn, selectIsPreviewUser } from './shared-auth.store';
import type { Observable } from 'rxjs';

/** A page that is asked before the user leaves it. */
export interface LeaveCheck {
  vyloCanLeave(
    route: ActivatedRouteSnapshot,
    state: RouterStateSnapshot,
    next: RouterStateSnapshot,
  ): boolean | Observable<boolean>;
}

@Injectable({ providedIn: 'root' })
export class UnsavedChangesGuard implements CanDeactivate<Partial<LeaveCheck> | null> {
  private readonly store = inject(Store);
  private readonly isLoggedIn = this.store.selectSignal(selectIsLoggedIn);
  private readonly isPreview = this.store.selectSignal(selectIsPreviewUser);

  canDeactivate(
    page: Partial<LeaveCheck> | null,
    route: ActivatedRouteSnapshot,
    state: RouterStateSnapshot,
    next: RouterStateSnapshot,
  ): boolean | Observable<boolean> {
    // Who has lost the session may not stay on a page with personal data.
    if (!this.isLoggedIn() && !this.isPreview()) return true;
    return page?.vyloCanLeave?.(route, state, next) ?? true;
  }
}
