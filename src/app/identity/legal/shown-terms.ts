import { type Signal, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Store } from '@ngrx/store';
import type { TermsOfUseContent } from '@vylo/core/content/content.types';
import { type RequestState, initialRequestState, requestLoading } from '@vylo/core/request/request-state';
import { hasDocuments, selectTermsOfUse } from '@vylo/identity/public/legal.store';
import { scan } from 'rxjs/operators';

type Terms = RequestState<TermsOfUseContent | undefined>;

const isReadable = ({ success, data }: Terms): boolean => success && hasDocuments(data);

/** Documents stay on the screen until newer ones are there, whatever the app loads meanwhile. */
function replaceShown(shown: Terms, next: Terms): Terms {
  if (isReadable(next)) return next;
  if (isReadable(shown)) return shown;
  return next.error ? next : requestLoading(next);
}

/** The terms for a view that asks for them when it opens. */
export const injectShownTerms = (): Signal<Terms> =>
  toSignal(inject(Store).select(selectTermsOfUse).pipe(scan(replaceShown, initialRequestState())), {
    requireSync: true,
  });
