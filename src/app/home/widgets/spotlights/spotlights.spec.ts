import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Actions, ofType } from '@ngrx/effects';
import { TRACKING_EVENT, type UiTrackingEvent } from '@vylo/core/tracking/ui-event-tracking';
import { loadTranslationSuccess } from '@vylo/core/store/core.actions';
import { defaultLayout } from '../../public/default-layout';
import type { Spotlight, SpotlightPayload } from '../../public/layout-config';
import { LayoutActions } from '../../public/layout.store';
import frenchTexts from '../../../../generated/assets/i18n/fr_CH.json';
import { TEXTS, setUpApp } from '../../../../testing/app';
import { toSpotlightCard } from './spotlight-card';
import { SpotlightWrapperComponent } from './spotlight-wrapper.component';

const editorial: Spotlight = {
  id: 'tea',
  hideable: true,
  frontside: {
    type: 'IMAGE_TEXT',
    color: 'SECONDARY',
    imageUrl: '//pictures.example/tea.jpg',
    cardText: 'Tea <b>helps</b>',
    linkText: 'Read',
    routerLink: '/remedies',
  },
};
const doctor: Spotlight = {
  id: 'visit',
  hideable: true,
  frontside: { type: 'DOCTOR_APPOINTMENT_REMINDER' },
  payload: { appointmentId: '7', treatment: 'Check-up', doctorName: 'Dr. Li', patientName: 'Mia' },
};

describe('spotlight card', () => {
  afterEach(() => vi.unstubAllEnvs());

  async function show(spotlight: Spotlight) {
    const { store } = setUpApp();
    const happened: unknown[] = [];
    TestBed.inject(Actions)
      .pipe(ofType(LayoutActions.spotlightCardClicked, LayoutActions.spotlightCardHidden))
      .subscribe((action) => happened.push(action));
    const fixture = TestBed.createComponent(SpotlightWrapperComponent, {
      bindings: [inputBinding('spotlight', () => spotlight), inputBinding('step', () => 2)],
    });
    await fixture.whenStable();
    const page = fixture.nativeElement as HTMLElement;
    /** Only what the user can reach. */
    const button = (name: string) =>
      [...page.querySelectorAll('button')].find(
        (candidate) => candidate.ariaLabel?.includes(name) && !candidate.closest('[inert]'),
      );
    const tap = async (name: string) => {
      await fixture.whenStable();
      button(name)?.click();
      await fixture.whenStable();
    };
    return { store, page, button, tap, happened };
  }

  it('shows what the server wrote, as plain text, and leads where it says', async () => {
    const { page, tap, happened } = await show(editorial);
    expect(page.textContent).toContain('Tea <b>helps</b>');
    expect(page.querySelector('img')?.getAttribute('src')).toBe('https://pictures.example/tea.jpg');
    expect(page.querySelector('.-secondary-design')).not.toBeNull();
    await tap('Read');
    const links = { routerLink: '/remedies', externalLink: undefined };
    const tapped = { ...links, spotlightType: 'IMAGE_TEXT', side: 'front', step: 2 } as const;
    expect(happened).toEqual([LayoutActions.spotlightCardClicked(tapped)]);
  });

  it('can be turned over, and hidden from behind, without counting as tapped', async () => {
    const externalLink = 'https://example.com';
    const { hide, flip } = TEXTS.layout.spotlight;
    const { store, button, tap, happened } = await show({
      ...editorial,
      backside: { type: 'TEXT', cardText: 'Behind', externalLink },
    });
    expect(button('Behind')).toBeUndefined();
    await tap(flip);
    expect(button('Read')).toBeUndefined();
    store.dispatch(loadTranslationSuccess({ translations: frenchTexts }));
    await tap(frenchTexts.layout.spotlight.hide);
    await tap(frenchTexts.layout.spotlight.hide);
    expect(button(hide)).toBeUndefined();
    const tapped = { spotlightType: 'TEXT', side: 'back', step: 2, externalLink } as const;
    expect(happened).toEqual([
      LayoutActions.spotlightCardHidden({ ...tapped, id: 'tea', routerLink: undefined }),
    ]);
  });

  it('of a reminder stays, and tells analytics neither who nor what it is about', async () => {
    const events: string[] = [];
    const listen = (event: Event) =>
      events.push(JSON.stringify((event as CustomEvent<UiTrackingEvent>).detail.schema));
    document.addEventListener(TRACKING_EVENT, listen);
    const { hide, flip } = TEXTS.layout.spotlight;
    const { page, button, tap } = await show({ ...doctor, backside: { type: 'TEXT', cardText: 'Behind' } });
    expect(page.textContent).toContain('Dr. Li, Mia');
    expect(button(hide)).toBeUndefined();
    await tap('Check-up');
    await tap(flip);
    document.removeEventListener(TRACKING_EVENT, listen);
    expect(events).toEqual([expect.stringContaining('card_select'), expect.stringContaining('card_flip')]);
    expect(events.join()).not.toMatch(/Check-up|Dr\. Li|Mia/);
  });

  it('has a heading also for a service that only newer apps know', async () => {
    const { page } = await show({
      ...doctor,
      frontside: { type: 'PHARMACY_APPOINTMENT_REMINDER' },
      payload: { service: 'NEW' },
    });
    expect(page.querySelector('h3')?.textContent).toBe(TEXTS.genericAppointment.detail.title);
  });

  it('tells for whom a doctor calls, and when by the clocks of Switzerland, wherever the phone is', async () => {
    vi.stubEnv('TZ', 'America/New_York');
    const payload = {
      assistanceCaseId: '1',
      patientName: 'Luca',
      estimatedTimeframeStart: '2026-03-05T13:00:00Z',
      estimatedTimeframeEnd: '2026-03-05T14:30:00Z',
    };
    const { page } = await show({ ...doctor, frontside: { type: 'TELMED_REMINDER' }, payload });
    expect(page.textContent.replace(/\s+/g, ' ')).toContain('05.03.2026 14:00 - 15:30');
    expect(page.textContent).toContain(TEXTS.common.appointments.appointmentsInSwissTime);
    expect(page.textContent).toContain('Luca');
  });

  it.each`
    type                     | shown
    ${'TEXT'}                | ${{ cardText: 'text', linkText: 'link' }}
    ${'TESTIMONIAL'}         | ${{ cardText: 'text', testifierText: 'Eva' }}
    ${'IMAGE'}               | ${{ imageUrl: 'picture', linkText: 'link' }}
    ${'IMAGE_TEXT'}          | ${{ imageUrl: 'picture', cardText: 'text', linkText: 'link' }}
    ${'IMAGE_SQUARE'}        | ${{ imageUrl: 'picture', linkText: 'link' }}
    ${'ASSESSMENT_REMINDER'} | ${{ cardText: expect.stringContaining('Assessment') }}
  `('of the kind $type shows $shown, whatever else editors have filled in', ({ type, shown }) => {
    const filledIn = { cardText: 'text', testifierText: 'Eva', imageUrl: 'picture', linkText: 'link' };
    const card = toSpotlightCard({ ...editorial, frontside: { type, ...filledIn } }, 'front', TEXTS);
    const { cardText, testifierText, imageUrl, linkText } = card;
    expect({ cardText, testifierText, imageUrl, linkText }).toEqual(shown);
  });

  it('that is built in leads to what it names', async () => {
    const [builtIn] = defaultLayout(TEXTS).spotlights;
    const { tap, happened } = await show(builtIn as Spotlight);
    await tap(TEXTS.services.HOME_REMEDIES.title);
    expect(happened).toMatchObject([{ routerLink: '/lexikon/hausmittel/home/top' }]);
  });

  it('without a link ignores taps', async () => {
    const { page, happened } = await show({ ...editorial, frontside: { type: 'TEXT', cardText: 'Hello' } });
    page.querySelector('article')?.click();
    expect(happened).toEqual([]);
  });
});

describe('reminder', () => {
  it.each<[type: string, SpotlightPayload, title: string | undefined, route: string]>([
    [
      'DOCTOR_APPOINTMENT_GOSCHEDULE_REMINDER',
      { appointmentId: '1' },
      undefined,
      '/doctor/appointment-goschedule/detail/1',
    ],
    [
      'GENERIC_APPOINTMENT_REMINDER',
      { appointmentId: '1', treatment: 'X-ray' },
      'X-ray',
      '/generic-appointment/detail/1',
    ],
    [
      'PHARMACY_APPOINTMENT_REMINDER',
      { appointmentId: '1' },
      TEXTS.vaccination.common.fluVaccination,
      '/pharmacy-appointment/appointment/1',
    ],
    [
      'PHARMACY_APPOINTMENT_REMINDER',
      { appointmentId: '1', service: 'HEART_CHECK' },
      TEXTS.pharmacy.services.HEART_CHECK.title,
      '/pharmacy-appointment/appointment/1',
    ],
    [
      'PHARMACY_APPOINTMENT_REMINDER',
      { appointmentId: '1', service: 'VACCINATION_MUMPS' },
      undefined,
      '/pharmacy-appointment/appointment/1',
    ],
    [
      'TELMED_REMINDER',
      { assistanceCaseId: '2' },
      TEXTS.wallet.appointments.telemedicine,
      '/telemedicine/view/2',
    ],
    [
      'TELMED_REMINDER',
      { assistanceCaseId: '2', assistanceCaseType: 'VACCINATION_CONSULTATION' },
      TEXTS.vaccination.consultation.title,
      '/telemedicine/view/2',
    ],
    [
      'TIME_FRAME_REMINDER',
      { assessmentId: '3' },
      TEXTS.tessanTimeFrame.spotlight.title,
      '/tessan-time-frame/referral-select-referral/3',
    ],
    ['APP_TOUR_REMINDER', {}, TEXTS.appTour.spotlight.text, '/app-tour'],
  ])('%s with %o is called "%s" and leads to %s', (type, payload, cardText, routerLink) => {
    const spotlight = { id: 'r', hideable: false, frontside: { type, routerLink: '/elsewhere' }, payload };
    expect(toSpotlightCard(spotlight, 'front', TEXTS)).toMatchObject({ cardText, routerLink });
  });
});
