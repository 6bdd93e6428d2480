import { inject } from '@angular/core';
import { Router } from '@angular/router';
import { Store } from '@ngrx/store';
import { selectUrl } from '@vylo/core/store/core.store';

/** Tells whether a page shows, or is about to: some answers are quicker than the page that waits for them. */
export function injectIsShown(): (url: string) => boolean {
  const router = inject(Router);
  const shown = inject(Store).selectSignal(selectUrl);
  return (url) => (router.currentNavigation()?.extractedUrl.toString() ?? shown()) === url;
}
