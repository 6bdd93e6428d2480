import { Injector, inject } from '@angular/core';
import type { Question } from '@vylo/ui/modals/modal-helper.service';
import { type Observable, from, switchMap } from 'rxjs';

/** Asks before something is lost. The modal loads with the first question, not with the app. */
export function injectAsk(): (question: Question) => Observable<boolean> {
  const injector = inject(Injector);
  return (question) =>
    from(import('@vylo/ui/modals/modal-helper.service')).pipe(
      switchMap(({ ModalHelperService }) => injector.get(ModalHelperService).ask(question)),
    );
}
