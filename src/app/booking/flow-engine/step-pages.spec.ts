import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import type { Action } from '@ngrx/store';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import type { UserProfile } from '@vylo/profile/public/user-profile';
import { addDays } from 'date-fns';
import { TEXTS, loggedIn, setUpApp } from '../../../testing/app';
import { isDisabled } from '../../../testing/buttons';
import { fieldByLabel, typeInto } from '../../../testing/fields';
import { BookingStoreModule } from '../booking-store.module';
import type { FlowStep, FlowSummary, FlowSummaryAnswer, FlowType, StepContent } from '../public/flow';
import { FlowEngineActions } from '../public/flow-engine.actions';
import type { GenericAppointment } from '../public/generic-appointment';
import { FlowEngineModule } from './flow-engine.module';
import { stepPaths } from './step-paths';

const { actions, appointments, user } = TEXTS.common;
const LUCA: UserProfile = {
  userId: 'luca',
  language: 'de',
  firstName: 'Luca',
  street: 'Seestrasse 14',
  zipCode: '8002',
  city: 'Zürich',
  basicInsurance: null,
};

async function setUp(userProfile = LUCA, flowType: FlowType = 'ONEDOC_DOCTOR_CREATE') {
  const { store } = setUpApp([
    importProvidersFrom(BookingStoreModule),
    provideRouter([{ path: 'flow-engine', loadChildren: () => FlowEngineModule }]),
  ]);
  store.dispatch(loggedIn);
  store.dispatch(ProfileActions.loadUserProfileAfterAuthenticationSucceeded({ userProfile }));
  const harness = await RouterTestingHarness.create();
  const page = () => harness.routeNativeElement as HTMLElement;
  const settle = () => harness.fixture.whenStable();
  const button = (text: string) => {
    const found = [...page().querySelectorAll('button')].find((each) => each.textContent.trim() === text);
    if (!found) throw new Error(`No button "${text}"`);
    return found;
  };
  const arrive = async <Type extends keyof StepContent>(
    stepType: Type,
    data: StepContent[Type],
    stepId: string = stepType,
  ) => {
    const step = { stepId, stepType, data } as FlowStep;
    store.dispatch(FlowEngineActions.stepStarted({ flow: { flowEntityId: 'f', flowType, step } }));
    await harness.navigateByUrl(`/flow-engine/f/${stepId}/${stepPaths[stepType]}`);
    await settle();
  };
  return {
    page,
    settle,
    dispatch: (action: Action) => store.dispatch(action),
    detectChanges: () => harness.detectChanges(),
    button,
    arrive,
    choose: async (text: string) => {
      const label = [...page().querySelectorAll('label')].find((each) => each.textContent.includes(text));
      (label?.querySelector('input') ?? button(text)).click();
      await settle();
    },
    tickAll: async () => {
      page()
        .querySelectorAll<HTMLInputElement>('[type=checkbox]')
        .forEach((box) => box.click());
      await settle();
    },
    answers: () =>
      TestBed.inject(HttpTestingController)
        .match(({ url }) => url.endsWith('/flows/f/next'))
        .map(({ request }) => request.body.step.data as unknown),
  };
}

it('a list keeps an answer only as long as it is offered, and sends it as it came', async () => {
  const { arrive, page, settle, button, choose, answers, detectChanges } = await setUp();
  const talk = { id: 'talk', label: 'Erstgespräch', description: '', room: 3 };
  const check = { id: 'check', label: 'Kontrolle', description: '' };
  const next = () => button(actions.continue);
  await arrive('RADIO_SELECT', { title: 'Termin', options: [talk, check] }, 'chooseServiceType');
  expect(isDisabled(next())).toBe(true);
  await choose('Erstgespräch');
  next().click();
  next().click();
  expect(answers()).toEqual([talk]);
  await settle();
  // What somebody chose now would not be what goes on.
  expect(page().querySelector<HTMLElement>('.flex-layout')?.inert).toBe(true);

  const arrival = arrive('BUTTON_SELECT', { title: 'Anliegen', options: ['Vorsorge'] });
  detectChanges();
  next().click();
  await arrival;
  expect(answers()).toEqual([]);
  await arrive('RADIO_SELECT', { title: 'Termin', options: [check, talk] }, 'chooseServiceType');
  expect(isDisabled(next())).toBe(false);
  await arrive('RADIO_SELECT', { title: 'Termin', options: [check] }, 'chooseServiceType');
  expect(isDisabled(next())).toBe(true);
});

it('slots begin with the first free day, however far away, and one that is taken is not chosen any more', async () => {
  const { arrive, page, button, choose, answers } = await setUp();
  const day = addDays(new Date(), 40).toISOString().slice(0, 10);
  const at = (hour: string) => `${day}T${hour}:00:00.000Z`;
  const offer = (slots: string[]) =>
    arrive('DATETIME_SELECT', {
      title: 'Wann?',
      options: { [new Date().toISOString().slice(0, 10)]: [], [day]: slots },
      noAvailabilitiesText: 'Nichts frei',
    });
  await offer([at('08'), at('09')]);
  const selectedDay = page().querySelector('vylo-date-selector [aria-pressed=true]');
  expect(selectedDay?.textContent).toContain(day.slice(8));
  const [first] = page().querySelectorAll('vylo-option');
  await choose(first?.textContent.trim() ?? '');
  expect(isDisabled(button(actions.next))).toBe(false);
  await offer([at('09')]);
  expect(isDisabled(button(actions.next))).toBe(true);
  await choose(page().querySelector('vylo-option')?.textContent.trim() ?? '');
  button(actions.next).click();
  expect(answers()).toEqual([{ answer: at('09') }]);
  await offer([]);
  expect(page().textContent).toContain('Nichts frei');
});

describe('summary', () => {
  const summaryWith = (differences: Partial<FlowSummary>) => ({
    title: 'Termin prüfen',
    nextButtonText: 'Buchen',
    commentLabel: 'Kommentar',
    vyloTermsAndCondition: true,
    externalTermsAndCondition: 'Bedingungen',
    summary: {
      name: 'Praxis am See',
      start: '2025-04-07T08:00:00Z',
      serviceType: 'Kontrolle',
      address: { street: 'Seestrasse 5', zipCode: '8002', city: 'Zürich' },
      requirements: { insuranceCardNumberRequirement: 'hidden' },
      ...differences,
    } as FlowSummary,
  });

  it('books for somebody else, or for the user with what the profile knows', async () => {
    const { arrive, page, button, choose, tickAll, settle, answers } = await setUp();
    await arrive('SUMMARY', summaryWith({}));
    expect(page().textContent).toContain(appointments.booking.onlyForMe);
    await arrive('SUMMARY', summaryWith({ thirdPersonBookingAllowed: true }));
    expect(page().textContent).not.toContain(appointments.booking.onlyForMe);
    await tickAll();
    expect(isDisabled(button('Buchen'))).toBe(false);
    // One consent doesn't stand for the other.
    for (const consent of page().querySelectorAll<HTMLInputElement>('[type=checkbox]')) {
      consent.click();
      await settle();
      expect(isDisabled(button('Buchen'))).toBe(true);
      consent.click();
    }
    await choose(appointments.booking.forOtherPerson);
    expect(isDisabled(button('Buchen'))).toBe(true);
    const wanted = {
      [user.firstName]: 'Mia',
      [user.lastName]: 'Meier',
      [user.birthdate]: '01.05.2015',
      [TEXTS.common.components.comment.label]: 'BP > 160/100',
    };
    for (const [label, text] of Object.entries(wanted)) typeInto(fieldByLabel(page(), label), text);
    await choose(TEXTS.common.user.genderFemale.replace(/^./, (letter) => letter.toUpperCase()));
    button('Buchen').click();
    await settle();
    const [answer] = answers() as FlowSummaryAnswer[];
    expect(answer?.thirdPerson).toMatchObject({ firstName: 'Mia', birthDate: '2015-05-01', gender: 'f' });
    expect(answer).toMatchObject({ comment: 'BP > 160/100', userNewData: null, existingClient: null });
  });

  it.each<[string, Partial<UserProfile>, FlowSummary['requirements'], boolean, boolean]>([
    ['a known address', {}, { addressRequirement: 'required' }, false, true],
    ['no address', { street: null }, { addressRequirement: 'required' }, true, false],
    ['a wrong address', { zipCode: 'CH-8002' }, {}, true, false],
    ['a wrong address that nobody asks for', { zipCode: '?' }, { addressRequirement: 'hidden' }, false, true],
  ])('with %s asks for what is wrong, and only for that', async (_, profile, requirements, asks, canBook) => {
    const { arrive, page, button, tickAll } = await setUp({ ...LUCA, ...profile });
    const hidden = { insuranceCardNumberRequirement: 'hidden' } as const;
    await arrive('SUMMARY', summaryWith({ requirements: { ...hidden, ...requirements } }));
    await tickAll();
    expect(page().textContent.includes(user.address.street)).toBe(asks);
    expect(isDisabled(button('Buchen'))).toBe(!canBook);
  });

  it.each<[string, Partial<GenericAppointment['patient']>, string | null]>([
    ['the user', { firstName: 'Luca', lastName: 'Meier' }, null],
    ['a child', { firstName: 'Mia', lastName: 'Meier', birthdate: '2015-05-01' }, 'Mia'],
    [
      'the father of the same name',
      { firstName: 'Luca', lastName: 'Meier', birthdate: '1950-01-01' },
      'Luca',
    ],
    ['nobody', {}, null],
  ])('of an appointment of %s that is moved tells of the right person', async (_, patient, other) => {
    const lastName = 'Meier';
    const basicInsurance = { cardId: '80756012345678901234' } as UserProfile['basicInsurance'];
    const app = await setUp(
      { ...LUCA, lastName, birthdate: '1980-01-05', basicInsurance },
      'ONEDOC_DOCTOR_UPDATE',
    );
    const { arrive, page, button, answers } = app;
    const description = 'Marcoumar';
    const moved = { id: 'a', start: '2025-04-04T06:15:00Z', patient, description } as GenericAppointment;
    app.dispatch(
      FlowEngineActions.flowStarted({
        flowType: 'ONEDOC_DOCTOR_UPDATE',
        data: { appointmentId: 'a' },
        initialRoute: '/generic-appointment/detail/a',
        moved,
      }),
    );
    // Another child's was booked before.
    const data = { thirdPerson: { firstName: 'Tim', lastName } } as FlowSummaryAnswer;
    app.dispatch(FlowEngineActions.stepCompleted({ step: { stepId: 'before', stepType: 'SUMMARY', data } }));
    answers();
    await arrive('SUMMARY', summaryWith({}));
    expect(page().textContent).toContain('Bisher: Fr., 04.04.2025, 08:15');
    button(actions.save).click();
    const [answer] = answers() as FlowSummaryAnswer[];
    expect(answer?.comment).toBe(description);
    expect(answer?.thirdPerson?.firstName ?? null).toBe(other);
    expect(answer?.thirdPerson?.cardNumber ?? '').toBe('');
    expect(answer?.thirdPerson?.street ?? '').toBe('');
    expect(answer?.userNewData === null).toBe(other !== null);

    await arrive('SUCCESS', { title: 'Termin', bodyTitle: 'Verschoben', bodyText: 'Im Dossier' });
    expect(page().textContent).toContain('Mo., 07.04.2025');
    expect(page().textContent).toContain('Seestrasse 5, 8002 Zürich');
    expect(/Für (\w+) Meier/.exec(page().textContent)?.[1] ?? null).toBe(other);
    expect(page().textContent).toContain(appointments.changeInCalendar);
  });

  it('of a video consultation sends nobody to the practice at the end', async () => {
    const { arrive, page } = await setUp();
    await arrive('SUMMARY', summaryWith({ video: true }));
    await arrive('SUCCESS', { title: 'Termin', bodyTitle: 'Gebucht', bodyText: 'Im Dossier' });
    expect(page().textContent).toContain(TEXTS.genericAppointment.videoConsultation);
    expect(page().textContent).not.toContain('Seestrasse');
  });

  it('of an appointment that only moves asks for no consent but that of the provider', async () => {
    const { arrive, page, button, tickAll } = await setUp(LUCA, 'ONEDOC_DOCTOR_UPDATE');
    const preBookConditions = { title: 'Vorher', description: '', checkboxText: 'Gelesen' };
    await arrive('SUMMARY', summaryWith({ preBookConditions }));
    expect(page().querySelectorAll('[type=checkbox]')).toHaveLength(1);
    expect(isDisabled(button(actions.save))).toBe(true);
    await tickAll();
    expect(isDisabled(button(actions.save))).toBe(false);
  });
});
