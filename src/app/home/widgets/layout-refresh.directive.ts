import { Directive, inject, input } from '@angular/core';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { type ActionCreator, Store } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { selectLoading } from '@vylo/home/public/layout.store';
import { filter, first } from 'rxjs/operators';

/** On a tab's refresher: fetches the layout anew, and lets go once it is there. */
@Directive({ selector: '[vyloLayoutRefresh]', host: { '(ionRefresh)': 'refresh()' } })
export class LayoutRefreshDirective {
  private readonly refresher = inject(IonRefresher);
  private readonly store = inject(Store);

  /** What the page calls its refresh. */
  readonly vyloLayoutRefresh = input.required<ActionCreator<string, () => { type: string }>>();

  protected refresh(): void {
    this.store.dispatch(this.vyloLayoutRefresh()());
    this.store
      .select(selectLoading)
      .pipe(
        filter((isLoading) => !isLoading),
        first(),
      )
      .subscribe(() => {
        this.refresher
          .complete()
          .catch((error: unknown) => logger.error('Refresher complete() failed', error));
      });
  }
}
