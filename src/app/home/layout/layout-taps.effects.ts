import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { go, inAppBrowserOpen, notifyError } from '@vylo/core/store/core.actions';
import { parseInternalLink } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { serviceFeatureRegistry } from '@vylo/services/public/service-feature-registry';
import { map, mergeMap } from 'rxjs/operators';
import { uploadShortcut } from './upload-shortcut';

/** Where taps on what the layout shows lead to. */
@Injectable()
export class LayoutTapsEffects {
  private readonly actions$ = inject(Actions);
  private readonly texts = injectTexts();

  readonly goToSpotlightLink = createEffect(() =>
    this.actions$.pipe(
      ofType(LayoutActions.spotlightCardClicked),
      map(({ externalLink, routerLink }) => {
        if (externalLink) return inAppBrowserOpen({ url: externalLink });
        if (!routerLink) return notifyError({ message: this.texts().common.error.actionFailed });
        const { baseUrl, queryParams } = parseInternalLink(routerLink);
        return go({ path: [baseUrl], query: queryParams });
      }),
    ),
  );

  readonly shortcutClick = createEffect(() =>
    this.actions$.pipe(
      ofType(LayoutActions.shortcutClicked),
      mergeMap(({ config: { type } }) => {
        const { layoutKey, startUrl, queryParams } = uploadShortcut;
        if (type === layoutKey) return [go({ path: [startUrl], query: queryParams })];
        const service = serviceFeatureRegistry.getByLayoutKey(type);
        return service?.startUrl ? [go({ path: [service.startUrl] })] : [];
      }),
    ),
  );
}
