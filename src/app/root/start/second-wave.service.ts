import {
  EnvironmentInjector,
  Injectable,
  type Type,
  createEnvironmentInjector,
  createNgModule,
  inject,
  signal,
} from '@angular/core';
import { Actions } from '@ngrx/effects';
import { type Action, type MetaReducer, ScannedActionsSubject, Store, UPDATE } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { loadTranslationSuccess } from '@vylo/core/store/core.actions';
import { selectTranslations } from '@vylo/core/store/core.store';
import { normalizeLanguage } from '@vylo/core/texts/language';
import { TranslationService } from '@vylo/core/texts/translation.service';
import { TRACKING_EVENT } from '@vylo/core/tracking/ui-event-tracking';
import { AsyncSubject, Subject, firstValueFrom } from 'rxjs';

/** Brings in slices, effects and texts after the start, as if they had been there from the beginning. */
@Injectable({ providedIn: 'root' })
export class SecondWaveService {
  private readonly injector = inject(EnvironmentInjector);
  private readonly scanned$ = inject(ScannedActionsSubject);
  private arrival: Promise<boolean> | undefined;
  /** What happened until they were there. */
  private missed: Action[] | undefined = [];
  private readonly missedByTracking: Event[] = [];
  private readonly keepForTracking = (event: Event) => this.missedByTracking.push(event);

  constructor() {
    document.addEventListener(TRACKING_EVENT, this.keepForTracking);
  }

  /** Gives a slice that joins the state that all earlier actions would have led to. */
  readonly catchUp: MetaReducer<Record<string, unknown>> = (reducer) => (state, action) => {
    if (action.type !== UPDATE) {
      this.missed?.push(action);
      return reducer(state, action);
    }
    const past = this.missed?.reduce<Record<string, unknown> | undefined>(reducer, undefined);
    return reducer({ ...past, ...state }, action);
  };

  /** What can wait longer follows them. */
  readonly joined$ = new AsyncSubject<void>();

  /** Without them the app would not answer to half of the taps. */
  readonly isOutOfReach = signal(false);

  /** Tells, as a guard does, whether a page that needs them may open. */
  load(): Promise<boolean> {
    return (this.arrival ??= this.fetch());
  }

  join(module: Type<unknown>): void {
    const actions$ = new Subject<Action>();
    const provideActions = { provide: Actions, useValue: new Actions(actions$) };
    createNgModule(module, createEnvironmentInjector([provideActions], this.injector));
    // What they answer joins the end of the list and is told in its turn.
    for (const action of this.missed ?? []) actions$.next(action);
    this.missed = undefined;
    this.scanned$.subscribe(actions$);

    document.removeEventListener(TRACKING_EVENT, this.keepForTracking);
    for (const event of this.missedByTracking.splice(0)) document.dispatchEvent(event);
    this.joined$.next();
    this.joined$.complete();
  }

  private async fetch(): Promise<boolean> {
    try {
      const [{ SecondWaveModule }] = await Promise.all([
        import('../../second-wave.module'),
        this.completeTexts(),
      ]);
      this.join(SecondWaveModule);
    } catch (error) {
      logger.error('The second wave cannot be fetched', error);
      this.isOutOfReach.set(true);
    }
    return !this.isOutOfReach();
  }

  private async completeTexts(): Promise<void> {
    const store = this.injector.get(Store);
    const { languageCode } = store.selectSignal(selectTranslations)().common;
    const all$ = this.injector.get(TranslationService).load(normalizeLanguage(languageCode));
    store.dispatch(loadTranslationSuccess({ translations: await firstValueFrom(all$) }));
  }
}
