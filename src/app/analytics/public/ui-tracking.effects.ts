/*
 * Joins the DOM to the analytics code: both effects listen on the document for as long as they are
 * subscribed and hand what they hear to DataLibraryService.
 */
import { Injectable, inject } from '@angular/core';
import { createEffect } from '@ngrx/effects';
import { fromEvent } from 'rxjs';
import { tap } from 'rxjs/operators';
import { DataLibraryService } from './data-library.service';
import { TRACKING_EVENT, type UiTrackingEvent } from '@vylo/core/tracking/ui-event-tracking';

/** Hears what components raise on the document, and every click on a link. */
@Injectable()
export class UiTrackingEffects {
  private readonly dataLibrary = inject(DataLibraryService);

  /**
   * Without dispatch: false NgRx would take the DOM events that leave this stream for actions and
   * try to dispatch them.
   */
  readonly trackComponents$ = createEffect(
    () =>
      fromEvent<CustomEvent<UiTrackingEvent>>(document, TRACKING_EVENT).pipe(
        tap(({ detail }) =>
          this.dataLibrary.trackComponent(detail.element, detail.schema, detail.businessObjects),
        ),
      ),
    { dispatch: false },
  );

  readonly trackClicks$ = createEffect(
    () => fromEvent(document, 'click').pipe(tap((click) => this.dataLibrary.trackClick(click))),
    { dispatch: false },
  );
}
