import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import { ActivatedRoute, Router, convertToParamMap } from '@angular/router';
import { environment } from '@vylo/core/settings/environment';
import type { DossierItem } from '@vylo/dossier/public/dossier-item';
import { DossierStoreModule } from '@vylo/dossier/public/dossier-store.module';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import { PersonalLabelActions } from '@vylo/dossier/public/personal-label.actions';
import { defaultLayout } from '@vylo/home/public/default-layout';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { ListEndComponent } from '@vylo/ui/lists/list-end.component';
import { BehaviorSubject } from 'rxjs';
import { TEXTS, setUpApp } from '../../../testing/app';
import { dossierItem } from '../../../testing/dossier';
import { typeInto } from '../../../testing/fields';
import { DossierPage } from './dossier.page';

const { notFound, searchAndFilters, timeDelimiter } = TEXTS.dossier;
const address = `${environment.apiUrl}content/dossier`;
const hoursAgo = (hours: number) => new Date(Date.now() - hours * 3_600_000).toISOString();
const inHours = (hours: number, treatmentName: string) =>
  dossierItem('GOSCHEDULE_SEARCH_DOCTOR_APPOINTMENT', { treatmentName, dateTime: hoursAgo(-hours) });

const report = dossierItem('RECEIVED_MEDICAL_DOCUMENT', { name: 'Röntgenbild', dateTime: hoursAgo(0) });
const bill = dossierItem('UPLOADED_MEDICAL_DOCUMENT', { name: 'Rechnung', dateTime: '2020-03-05T08:00:00Z' });

describe('the dossier tab', () => {
  afterEach(() => {
    vi.useRealTimers();
    vi.restoreAllMocks();
  });

  async function open({ query = {}, isGuest = false }: { query?: object; isGuest?: boolean } = {}) {
    const queryParamMap = new BehaviorSubject(convertToParamMap(query));
    const { store } = setUpApp(
      [importProvidersFrom(DossierStoreModule), { provide: ActivatedRoute, useValue: { queryParamMap } }],
      { isPreviewMode: isGuest },
    );
    const navigate = vi.spyOn(TestBed.inject(Router), 'navigate').mockResolvedValue(true);
    const auth0ClientState = { idTokenClaims: isGuest ? null : { email: 'a@b.ch' }, user: null };
    store.dispatch(SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState }));
    store.dispatch(LayoutActions.loadLayoutSucceeded({ layoutConfig: defaultLayout() }));

    const fixture = TestBed.createComponent(DossierPage);
    const page = fixture.nativeElement as HTMLElement;
    fixture.componentInstance.ionViewWillEnter();
    const backend = TestBed.inject(HttpTestingController);
    const request = () => vi.waitFor(() => backend.expectOne(address));
    const all = (selector: string) =>
      [...page.querySelectorAll(selector)].map((element) => element.textContent.trim());
    return {
      all,
      fixture,
      navigate,
      page,
      request,
      store,
      async answer(...items: DossierItem[]) {
        (await request()).flush({ items, notAllItemsLoaded: false });
        await fixture.whenStable();
      },
      async tap(name: string) {
        [...page.querySelectorAll('button')]
          .find((button) => (button.ariaLabel ?? button.textContent.trim()) === name)
          ?.click();
        await fixture.whenStable();
      },
    };
  }

  it('lists what lies ahead, the soonest first, and then what is over', async () => {
    const { all, answer } = await open();
    const refused = dossierItem('MEDICO_SEARCH_DOCTOR_APPOINTMENT', {
      treatment: 'Impfung',
      bookingStatus: 'REJECTED',
      dateTime: hoursAgo(-12),
    });
    await answer(bill, inHours(480, 'Kontrolle'), report, inHours(24, 'Blutentnahme'), refused);
    const { today, upcoming } = timeDelimiter;
    expect(all('h2, strong')).toEqual([
      upcoming,
      'Blutentnahme',
      'Kontrolle',
      TEXTS.doctor.appointment.bookingStatus.REJECTED,
      'Impfung',
      today,
      'Röntgenbild',
      'März 2020',
      'Rechnung',
    ]);
  });

  it('has one heading for today, with what is still to come above what is over', async () => {
    const { all, answer } = await open();
    vi.setSystemTime('2026-05-13T10:00:00Z');
    await answer(inHours(24, 'Blutentnahme'), inHours(2, 'Kontrolle'), inHours(-2, 'Impfung'));
    const { today, upcoming } = timeDelimiter;
    expect(all('h2, strong')).toEqual([today, 'Kontrolle', 'Impfung', upcoming, 'Blutentnahme']);
  });

  it('gives all of a long list to paper', async () => {
    const { answer, page } = await open();
    await answer(...Array.from({ length: 60 }, (_, index) => ({ ...report, id: `${index}` })));
    const rows = () => page.querySelectorAll('vylo-dossier-item-card').length;
    expect(rows()).toBeLessThan(60);
    window.dispatchEvent(new Event('beforeprint'));
    expect(rows()).toBe(60);
  });

  it('marks what is searched for', async () => {
    const { all, answer, fixture, page, tap } = await open();
    await answer(bill, report);

    const field = page.querySelector('input');
    const canAdd = () => page.querySelector(`[aria-label="${TEXTS.wallet.documents.addDocument}"]`) !== null;
    // Keys must not reach what nobody sees.
    const hiddenButton = () => page.querySelector('.visually-hidden button');
    field?.dispatchEvent(new Event('focus'));
    await fixture.whenStable();
    expect(canAdd()).toBe(true);
    typeInto(field, 'rontgen');
    await fixture.whenStable();
    expect(canAdd()).toBe(false);
    expect(hiddenButton()).toBeNull();
    await vi.waitFor(() => expect(all('strong')).toEqual(['Röntgenbild']));
    expect(all('.text-highlighted')).toEqual(['Röntgen']);
    typeInto(field, 'MRI');
    await vi.waitFor(() => expect(page.textContent).toContain(notFound.noSearchResults));
    await tap(TEXTS.common.actions.close);
    await vi.waitFor(() => expect([field?.value, all('strong').length]).toEqual(['', 2]));
  });

  it('draws a letter before what it finds, but never keeps another list waiting', async () => {
    const { all, answer, fixture, page, store } = await open();
    await answer(bill, report);
    vi.spyOn(window, 'requestAnimationFrame').mockReturnValue(0);
    typeInto(page.querySelector('input'), 'rontgen');
    await fixture.whenStable();
    expect(all('strong')).toEqual(['Röntgenbild', 'Rechnung']);
    store.dispatch(LayoutActions.dossierPageRefreshed());
    await answer({ ...report, name: 'Röntgen 2' }, bill);
    expect(all('strong')).toEqual(['Röntgen 2']);
  });

  it('opens nothing that a search has put under the finger', async () => {
    const { answer, page, store } = await open();
    await answer(bill, report);
    const opened = vi.spyOn(store, 'dispatch');
    const card = page.querySelector<HTMLButtonElement>('vylo-dossier-item-card > button');
    typeInto(page.querySelector('input'), 'rechnung');
    card?.dispatchEvent(new Event('pointerdown'));
    await vi.waitFor(() => expect(card?.ariaLabel).toContain('Rechnung'));
    opened.mockClear();
    card?.click();
    expect(opened).not.toHaveBeenCalled();
    card?.click();
    expect(opened).toHaveBeenCalledWith(DossierActions.medicalDocumentItemClicked({ document: bill }));
  });

  it('tells also who cannot see the card that an appointment was declined', async () => {
    const { answer, page } = await open();
    await answer(dossierItem('MEDICO_SEARCH_DOCTOR_APPOINTMENT', { bookingStatus: 'REJECTED' }));
    const name = page.querySelector('vylo-dossier-item-card > button')?.getAttribute('aria-label');
    expect(name).toContain(TEXTS.doctor.appointment.bookingStatus.REJECTED);
  });

  it('never looks empty when it could not be loaded, and tries again', async () => {
    const { answer, fixture, page, request, tap } = await open();
    (await request()).flush(null, { status: 503, statusText: 'Down' });
    await fixture.whenStable();
    expect(page.textContent).toContain(notFound.notAllLoaded);
    expect(page.querySelector('vylo-no-content')).toBeNull();
    await tap(TEXTS.common.actions.retry);
    await answer();
    expect(page.textContent).toContain(notFound.noFilesYet.title);
    expect(page.textContent).not.toContain(notFound.notAllLoaded);
  });

  it('stays where the user has scrolled to when it is loaded again', async () => {
    const bills = Array.from({ length: 60 }, (_, index) => ({ ...bill, id: `${index}` }));
    const { all, answer, fixture, store } = await open();
    await answer(...bills);
    expect(all('strong').length).toBeLessThan(30);
    while (all('strong').length < 30) {
      fixture.debugElement.query(By.directive(ListEndComponent)).triggerEventHandler('near');
      await fixture.whenStable();
    }
    const drawn = all('strong').length;

    fixture.componentInstance.ionViewWillEnter();
    store.dispatch(PersonalLabelActions.loadPersonalLabelsSucceeded({ personalLabels: [] }));
    await answer(...bills);
    expect(all('strong').length).toBe(drawn);
  });

  it('keeps a button with its entry when another one goes', async () => {
    const { answer, fixture, page } = await open();
    await answer({ ...report, id: 'report' }, { ...bill, id: 'bill' });
    const [gone, kept] = page.querySelectorAll('vylo-dossier-item-card > button');
    fixture.componentInstance.ionViewWillEnter();
    await answer({ ...bill, id: 'bill' });
    expect([gone?.isConnected, kept?.isConnected]).toEqual([false, true]);
  });

  it('applies the filter of an address once', async () => {
    const { all, answer, navigate, page, tap } = await open({ query: { filter: 'appointments' } });
    await answer(report);
    expect(navigate).toHaveBeenCalledWith([], expect.objectContaining({ queryParams: { filter: null } }));
    expect(all('.categories [aria-pressed=true]')).toEqual([searchAndFilters.appointments]);
    expect(page.textContent).toContain(notFound.appointments.title);
    await tap(searchAndFilters.all);
    expect(all('strong')).toEqual(['Röntgenbild']);
  });

  it('explains itself to guests', async () => {
    const { all, fixture } = await open({ isGuest: true });
    await vi.waitFor(() => expect(all('strong')).toEqual([TEXTS.dossier.education.title]));
    await fixture.whenStable();
    expect(all('h2, .categories')).toEqual([]);
  });
});
