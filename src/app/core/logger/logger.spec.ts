import { HttpErrorResponse } from '@angular/common/http';
import { createAction } from '@ngrx/store';
import { Subject, throwError } from 'rxjs';
import { map, tap } from 'rxjs/operators';
import { ConsoleLogger } from './console-logger';
import { CustomError } from './custom-error';
import { keepEffectAlive } from './effects-error-handler';
import { GlobalErrorHandler } from './global-error-handler';
import { logger } from './logger';
import { mapErrorToFailure } from './map-error-to-failure';
import type { ReportingClient } from './reporting-client';
import { ReportingLogger } from './reporting-logger';

const client = { captureException: vi.fn(), captureMessage: vi.fn(), setUser: vi.fn() };
const reporting = new ReportingLogger((send) => send(client as unknown as ReportingClient));

/** The last exception that was sent, as the reports show it. */
function lastReport() {
  const [error, { captureContext, mechanism }] = client.captureException.mock.lastCall ?? [];
  return { title: error.name, text: error.message, error, ...captureContext, mechanism };
}

describe('error reports', () => {
  it('are titled with the message and tell what happened', () => {
    const cause = new TypeError('x is undefined');
    reporting.error('Could not open', cause);
    const { title, text, level, error } = lastReport();
    expect([title, text, level]).toEqual(['Could not open', 'x is undefined', 'error']);
    expect(error.getRootCause()).toBe(cause);
    expect(error.stack.split('\n')[1]).toContain('logger.spec');
  });

  it('carry of an answer no more than its code, and no search terms', () => {
    const url = 'https://api.example/search?q=Kopfweh';
    const body = { code: 'TOO_LONG', message: 'Anna takes Marcoumar', patient: 'Anna' };
    reporting.error(
      'Search failed',
      new HttpErrorResponse({ status: 500, statusText: 'Broken', url, error: body }),
    );
    const { text, extra } = lastReport();
    const message = 'Http failure response for https://api.example/search: 500 Broken';
    expect(text).toBe(message);
    expect(extra).toEqual({
      handler: 'HttpErrorResponseHandler',
      httpErrorResponse: {
        status: 500,
        message,
        url: 'https://api.example/search',
        code: 'TOO_LONG',
      },
    });
  });

  it('are plain messages without data, and attach what is no error', () => {
    reporting.info('Started');
    expect(client.captureMessage).toHaveBeenCalledWith('Started', 'info');
    reporting.warn('Odd', { a: 1 });
    expect(lastReport()).toMatchObject({
      text: "See 'Additional Data' for more details",
      level: 'warning',
      extra: { attachment: { a: 1 } },
    });
  });

  it('hold an error that nobody caught as it is', () => {
    const error = new Error('template');
    vi.spyOn(logger, 'error').mockImplementation(reporting.error.bind(reporting));
    new GlobalErrorHandler().handleError(Object.assign(new Error('Uncaught'), { rejection: error }));
    expect(lastReport()).toMatchObject({ error, mechanism: { handled: false } });
    vi.restoreAllMocks();
  });

  it('rest while the phone is offline', () => {
    reporting.setReportingDisabled(true);
    reporting.error('Lost', new Error('x'));
    reporting.info('Lost');
    reporting.setReportingDisabled(false);
    reporting.info('Back');
    expect(client.captureException).not.toHaveBeenCalled();
    expect(client.captureMessage.mock.calls).toEqual([['Back', 'info']]);
  });

  it('survive causes that have no text', () => {
    const circle: Record<string, unknown> = {};
    circle['self'] = circle;
    expect(new CustomError('x', { cause: circle }).cause?.message).toBe('[object Object]');
    expect(new CustomError('x', { cause: { a: 1 } }).cause?.message).toBe('{"a":1}');
  });
});

it.each([
  ['local', 1],
  ['development', 1],
  ['staging', 0],
])('the console of a "%s" build shows %i debug line', (name, lines) => {
  const debug = vi.spyOn(console, 'debug').mockReturnValue();
  new ConsoleLogger(name).debug('detail');
  expect(debug).toHaveBeenCalledTimes(lines);
  debug.mockRestore();
});

describe('failures in effects', () => {
  const loadFailed = createAction('[Test API] Load Failed');

  it.each(['error', 'info'] as const)('become the failure action and are logged as %s', (level) => {
    const logged = vi.spyOn(logger, level).mockReturnValue();
    const error = new Error('500');
    const emitted = vi.fn();
    throwError(() => error)
      .pipe(mapErrorToFailure(loadFailed, level))
      .subscribe(emitted);
    expect(emitted).toHaveBeenCalledWith(loadFailed());
    expect(logged).toHaveBeenCalledWith('[Test API] Load Failed', error);
    logged.mockRestore();
  });

  it('that nobody caught never end an effect', () => {
    const asked = new Subject<number>();
    const seen: number[] = [];
    const reported = vi.fn();
    const effect$ = asked.pipe(
      tap((n) => {
        if (n % 2) throw new Error('odd');
        seen.push(n);
      }),
      map(() => loadFailed()),
    );
    keepEffectAlive(effect$, { handleError: reported }).subscribe();
    for (let n = 0; n < 50; n++) asked.next(n);
    expect(seen).toHaveLength(25);
    expect(reported).toHaveBeenCalledTimes(25);
  });
});
