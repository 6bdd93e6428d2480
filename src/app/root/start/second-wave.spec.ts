import { Injectable, NgModule, inject } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Actions, EffectsModule, createEffect, ofType } from '@ngrx/effects';
import {
  META_REDUCERS,
  Store,
  StoreModule,
  createAction,
  createFeature,
  createReducer,
  on,
  props,
} from '@ngrx/store';
import { map, mergeMap, takeUntil, tap } from 'rxjs/operators';
import { timer } from 'rxjs';
import { setUpApp } from '../../../testing/app';
import { SecondWaveService } from './second-wave.service';

const sent = createAction('[Post] Sent', props<{ letter: string }>());
const answered = createAction('[Post] Answered', props<{ letter: string }>());
const closed = createAction('[Post] Closed');

interface Post {
  letters: string;
}

const postFeature = createFeature({
  name: 'post',
  reducer: createReducer(
    { letters: '' } as Post,
    on(sent, answered, ({ letters }, { letter }): Post => ({ letters: letters + letter })),
  ),
});

const heard: string[] = [];

@Injectable()
class PostEffects {
  private readonly actions$ = inject(Actions);

  readonly answer$ = createEffect(() =>
    this.actions$.pipe(
      ofType(sent),
      map(({ letter }) => answered({ letter: letter.toUpperCase() })),
    ),
  );
  /** Ends with the post office, but only with a closing that comes later. */
  readonly wait$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(sent),
        mergeMap(({ letter }) =>
          timer(0).pipe(
            map(() => letter),
            takeUntil(this.actions$.pipe(ofType(closed))),
          ),
        ),
        tap((letter) => heard.push(`delivered ${letter}`)),
      ),
    { dispatch: false },
  );
  readonly hear$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(sent, answered, closed),
        tap((action) => heard.push('letter' in action ? action.letter : 'closed')),
      ),
    { dispatch: false },
  );
}

@NgModule({ imports: [StoreModule.forFeature(postFeature), EffectsModule.forFeature([PostEffects])] })
class PostStoreModule {}

it('who joins later has missed nothing', async () => {
  const { store } = setUpApp([
    { provide: META_REDUCERS, useFactory: () => inject(SecondWaveService).catchUp, multi: true },
  ]);
  store.dispatch(sent({ letter: 'a' }));
  store.dispatch(closed());
  store.dispatch(sent({ letter: 'b' }));

  TestBed.inject(SecondWaveService).join(PostStoreModule);
  const letters = TestBed.inject(Store).selectSignal(postFeature.selectLetters);
  expect(letters()).toBe('abAB');
  store.dispatch(sent({ letter: 'c' }));
  expect(letters()).toBe('abABcC');
  expect(heard).toEqual(['a', 'closed', 'b', 'A', 'B', 'c', 'C']);

  await vi.waitFor(() => expect(heard.slice(7)).toEqual(['delivered b', 'delivered c']));
});
