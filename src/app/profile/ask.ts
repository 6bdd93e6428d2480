import { Injector, inject } from '@angular/core';
import { LazyFilesService } from '@vylo/core/modals/lazy-files.service';
import type { Question } from '@vylo/ui/modals/modal-helper.service';
import { type Observable, catchError, defer, of, switchMap } from 'rxjs';

const loadHelper = async () => (await import('@vylo/ui/modals/modal-helper.service')).ModalHelperService;

/** Asks before something is lost. The modal loads with the first question, not with the app. */
export function injectAsk(): (question: Question) => Observable<boolean> {
  const files = inject(LazyFilesService);
  const injector = inject(Injector);
  return (question) =>
    defer(() => files.load(loadHelper)).pipe(
      switchMap((helper) => injector.get(helper).ask(question)),
      catchError((error: unknown) => {
        void files.tell(error);
        return of(false);
      }),
    );
}
