import { inject } from '@angular/core';
import type { CanActivateFn } from '@angular/router';
import { Store, createSelector } from '@ngrx/store';
import { CmsLocale } from '@vylo/core/content/cms';
import { ContentfulService } from '@vylo/core/content/contentful.service';
import { goHomeOrToPendingRedirects } from '@vylo/core/store/core.actions';
import { selectTermsOfUseData } from '@vylo/identity/public/legal.store';
import { selectProfile } from '@vylo/profile/public/profile.selectors';
import type { UserProfile } from '@vylo/profile/public/user-profile';
import { of } from 'rxjs';
import { catchError, first, map, switchMap, tap } from 'rxjs/operators';

/** An unknown version is no news to who has accepted one. */
export const isAcceptanceDue = ({ termsAcceptVersion }: UserProfile, version: string | undefined): boolean =>
  !termsAcceptVersion || (version !== undefined && version !== termsAcceptVersion);

const selectReader = createSelector(selectProfile, selectTermsOfUseData, (profile, terms) => ({
  profile,
  terms,
}));

/** Only who has something to accept sees the terms; everybody else goes on to what comes next. */
export const termsOfUseGuard: CanActivateFn = () => {
  const store = inject(Store);
  const content = inject(ContentfulService);
  return store.select(selectReader).pipe(
    first(),
    switchMap(({ profile, terms }) => {
      if (!profile) throw new Error('Cannot navigate to terms of use without a profile');
      const terms$ = terms ? of(terms) : content.getTermsOfUse(false, CmsLocale[profile.language ?? 'de']);
      return terms$.pipe(
        catchError(() => of(undefined)),
        map((current) => isAcceptanceDue(profile, current?.version)),
      );
    }),
    tap((isDue) => {
      if (!isDue) store.dispatch(goHomeOrToPendingRedirects());
    }),
  );
};
