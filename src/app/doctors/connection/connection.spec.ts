import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { Actions, ofType } from '@ngrx/effects';
import type { Action } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { go } from '@vylo/core/store/core.actions';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { AccessRequirementsService } from '@vylo/services/public/access-requirements.service';
import { UnlockedService } from '@vylo/services/public/unlocked.service';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import { NEVER, of } from 'rxjs';
import { TEXTS, loggedIn, servicesOffered, setUpApp } from '../../../testing/app';
import { doctor } from '../../../testing/health-providers';
import { DoctorModule } from '../doctor.module';
import { DoctorConnectActions } from '../public/doctor-connect.actions';
import { DoctorPageActions } from '../public/doctor-page.actions';
import type { DoctorConnectionState } from '../public/health-provider';
import { ConnectionQuestion } from './connection-questions';
import { CONNECTION_POLLING_INTERVAL, CONNECTION_POLLING_LIMIT } from './doctor-connect.effects';

const { result, disconnect } = TEXTS.doctor.connect;
const frei = doctor('Frei', { extensions: { doctorConnect: { connectable: true, connectId: 'see' } } });
const PAGE = '/doctor/list/Frei/connection';

async function setUp() {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'setTimeout', 'clearTimeout', 'Date'] });
  vi.spyOn(logger, 'error').mockReturnValue();
  const { store } = setUpApp([
    provideRouter([{ path: 'doctor', loadChildren: () => DoctorModule }]),
    { provide: AccessRequirementsService, useValue: { resolveRequiredActions: () => [] } },
  ]);
  store.dispatch(servicesOffered('DOCUMENT_SHARING_ONDAVIA'));
  const ask = vi.spyOn(TestBed.inject(ModalHelperService), 'ask');
  const backend = TestBed.inject(HttpTestingController);
  const harness = await RouterTestingHarness.create();
  const open = async (url: string) => {
    await harness.navigateByUrl(url);
    return TestBed.inject(Router).url;
  };
  await open('/doctor/list/Frei');
  store.dispatch(DoctorPageActions.loadDoctorSuccess({ doctor: frei }));
  return {
    ask,
    open,
    dispatch: (action: Action) => store.dispatch(action),
    requests: (method: string) =>
      backend.match((each) => each.method === method && each.url.endsWith('/doctors/see/connection')),
    press: (name: string) => {
      harness.detectChanges();
      harness.routeNativeElement?.querySelector<HTMLElement>(`button[aria-label="${name}"]`)?.click();
    },
    text: () => {
      harness.detectChanges();
      return harness.routeNativeElement?.textContent ?? '';
    },
  };
}

describe('connection with a practice', () => {
  afterEach(() => vi.useRealTimers());

  const connection = (status: DoctorConnectionState) => ({ status, connectionType: 'ORGANIZATION' }) as const;

  it.each([
    ['CONNECTED', result.acceptedTitle],
    ['REJECTED', result.declinedTitle],
  ] as const)('shows the answer %s, also after a read that failed', async (status, title) => {
    const { dispatch, open, requests, text } = await setUp();
    dispatch(DoctorConnectActions.connectWithDoctorClicked({ doctor: frei }));
    expect(await open(`${PAGE}/sent`)).toBe(`${PAGE}/sent`);
    requests('POST')[0]?.flush(connection('PROCESSING'));
    expect(text()).toContain(result.waitingText);
    vi.advanceTimersByTime(CONNECTION_POLLING_INTERVAL);
    requests('GET')[0]?.flush('', { status: 500, statusText: 'Broken' });
    vi.advanceTimersByTime(CONNECTION_POLLING_INTERVAL);
    requests('GET')[0]?.flush(connection(status));
    expect(text()).toContain(title);
    vi.advanceTimersByTime(CONNECTION_POLLING_LIMIT);
    expect(requests('GET')).toEqual([]);
    expect(text()).toContain(title);
  });

  it('stays pending when the practice takes its time, and fails only if it was not asked', async () => {
    const { dispatch, open, requests, text } = await setUp();
    dispatch(DoctorConnectActions.connectWithDoctorClicked({ doctor: frei }));
    await open(`${PAGE}/sent`);
    requests('POST')[0]?.flush(connection('PROCESSING'));
    vi.advanceTimersByTime(CONNECTION_POLLING_LIMIT);
    expect(text()).toContain(result.pendingTitle);

    for (const before of ['REJECTED', 'DISCONNECTED'] as const) {
      dispatch(DoctorConnectActions.connectWithDoctorClicked({ doctor: frei }));
      requests('POST')[0]?.flush('', { status: 500, statusText: 'Broken' });
      requests('GET').at(-1)?.flush(connection(before));
      expect(text()).toContain(result.errorTitle);
    }

    dispatch(DoctorConnectActions.connectWithDoctorClicked({ doctor: frei }));
    requests('POST')[0]?.error(new ProgressEvent('error'));
    requests('GET')[0]?.flush(connection('PROCESSING'));
    vi.advanceTimersByTime(CONNECTION_POLLING_LIMIT);
    expect(text()).toContain(result.pendingTitle);
  });

  it('is asked for once, and never takes the answer of somebody else for its own', async () => {
    const { dispatch, open, press, requests, text } = await setUp();
    dispatch(loggedIn);
    await open(PAGE);
    const goOn = vi.fn();
    TestBed.inject(Actions).pipe(ofType(go)).subscribe(goOn);
    // As after a tap that led to a new account first: nobody has agreed yet.
    TestBed.inject(UnlockedService).element.set({
      service: 'DoctorDocumentSharingOndavia',
      item: 'Dr. Frei',
    });
    expect(text()).toContain(TEXTS.doctor.connect.createConnection);
    expect(goOn).not.toHaveBeenCalled();
    await open(`${PAGE}/questions/${ConnectionQuestion.ALREADY_BEEN_THERE}`);
    press(TEXTS.common.actions.yes);
    press(TEXTS.common.actions.yes);
    const [request, second] = requests('POST');
    expect(second).toBeUndefined();
    request?.flush(connection('PROCESSING'));

    dispatch(DoctorConnectActions.connectWithDoctorClicked({ doctor: doctor('Imhof') }));
    await open('/doctor/list/Imhof/connection/sent');
    vi.advanceTimersByTime(CONNECTION_POLLING_INTERVAL);
    requests('GET')[0]?.flush(connection('CONNECTED'));
    expect(text()).toContain(result.waitingText);

    dispatch(DoctorConnectActions.connectWithDoctorClicked({ doctor: frei }));
    requests('POST')[0]?.flush(connection('PROCESSING'));
    const next = { idTokenClaims: { sub: 'next' }, user: null };
    dispatch(SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState: next }));
    vi.advanceTimersByTime(CONNECTION_POLLING_INTERVAL);
    expect(requests('GET')).toHaveLength(0);
  });

  it('ends only after a yes', async () => {
    const { ask, dispatch, open, requests, text } = await setUp();
    ask.mockReturnValueOnce(of(false)).mockReturnValueOnce(of(true)).mockReturnValue(NEVER);
    dispatch(DoctorConnectActions.disconnectFromDoctorClicked({ doctor: frei }));
    expect(requests('DELETE')).toEqual([]);
    expect(await open(`${PAGE}/disconnect`)).toBe('/doctor/list/Frei');

    dispatch(DoctorConnectActions.disconnectFromDoctorClicked({ doctor: frei }));
    expect(await open(`${PAGE}/disconnect`)).toBe(`${PAGE}/disconnect`);
    expect(text()).not.toContain(disconnect.successTitle);
    requests('DELETE')[0]?.flush(null);
    expect(text()).toContain(disconnect.successTitle);
    expect(await open('/doctor/list/Imhof/connection/disconnect')).toBe('/doctor/list/Imhof');
  });

  it('is neither asked for nor ended by a link', async () => {
    const { open, requests } = await setUp();
    expect(await open(`${PAGE}/questions/${ConnectionQuestion.ALREADY_BEEN_THERE}`)).toBe(PAGE);
    expect(await open(`${PAGE}/sent`)).toBe('/doctor/list/Frei');
    expect(await open(`${PAGE}/disconnect`)).toBe('/doctor/list/Frei');
    expect([...requests('POST'), ...requests('DELETE')]).toEqual([]);
  });
});
