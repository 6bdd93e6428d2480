import { HttpErrorResponse } from '@angular/common/http';
import { type Observable, defer, lastValueFrom, of, throwError } from 'rxjs';
import { ASK_AGAIN_AFTER, askAgain, goneIsDeleted } from './ask-again';
import { type Failure, failureOf } from './failure';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const LOST = 0;

it.each<[what: string, statuses: number[], operator: typeof goneIsDeleted, end: Failure | 'done']>([
  ['done at once', [200], askAgain, 'done'],
  ['lost, then done', [LOST, 200], askAgain, 'done'],
  ['refused', [400, 200], askAgain, 'refused'],
  ['lost, then refused', [LOST, 409], askAgain, 'noAnswer'],
  ['lost twice', [LOST, LOST, 200], askAgain, 'noAnswer'],
  ['deleted before', [404], goneIsDeleted, 'done'],
  ['lost, then gone', [LOST, 404], goneIsDeleted, 'done'],
  ['lost, then too late to delete', [LOST, 409], goneIsDeleted, 'noAnswer'],
])('%s', async (_what, statuses, operator, end) => {
  const answers = [...statuses];
  const request$: Observable<unknown> = defer(() => {
    const status = answers.shift() ?? 500;
    return status === 200 ? of(null) : throwError(() => new HttpErrorResponse({ status }));
  });
  const outcome = lastValueFrom(request$.pipe(operator())).then(() => 'done', failureOf);
  await vi.advanceTimersByTimeAsync(ASK_AGAIN_AFTER);
  expect(await outcome).toBe(end);
});
