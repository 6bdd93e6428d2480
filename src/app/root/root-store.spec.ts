import { createAction, createReducer, on, props } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { initialRequestState, requestLoading, requestsOf } from '@vylo/core/request/request-state';
import { reducerFactory } from './root-store';

const named = createAction('[Guest Book] Named', props<{ names: string[] }>());
const empty = { line: 'Anna', names: requestLoading(initialRequestState<string[]>([])) };
const request = requestsOf(empty);

it('an answer that a slice cannot read counts as failed, for that slice alone, and the next one counts', () => {
  const report = vi.spyOn(logger, 'error').mockReturnValue();
  const reduce = reducerFactory({
    guestBook: createReducer(
      empty,
      on(named, (state, answer): typeof empty => ({
        ...request.succeeded('names', 'names')(state, answer),
        line: answer.names.join(),
      })),
    ),
    answers: createReducer(
      0,
      on(named, (count): number => count + 1),
    ),
  });
  const before = reduce(undefined, { type: 'start' });
  const failed = reduce(before, named({ names: null as never }));
  expect(failed).toMatchObject({
    guestBook: { line: 'Anna', names: { loading: false, error: true } },
    answers: 1,
  });
  expect(report).toHaveBeenCalledOnce();
  expect(reduce(failed, named({ names: ['Beat'] })).guestBook).toMatchObject({
    line: 'Beat',
    names: { success: true },
  });
});
