import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { EffectsModule } from '@ngrx/effects';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { ProfileActions } from '../public/profile.actions';
import type { UserProfile } from '../public/user-profile';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import { EMPTY } from 'rxjs';
import { TEXTS, loggedIn, setUpApp } from '../../../testing/app';
import { isDisabled } from '../../../testing/buttons';
import { fieldByLabel, typeInto } from '../../../testing/fields';
import { ProfileEffects } from '../profile.effects';
import { ProfileHealthInformationPage } from './health-information.page';

const profile: UserProfile = {
  userId: '1',
  language: 'de',
  basicInsurance: null,
  height: 170,
  conditions: 'diabetes,other',
  allergicMedicaments: true,
};

async function open(cachedUserData: UserProfile) {
  const openConfirmDiscardChanges = vi.fn(() => EMPTY);
  const end = vi.fn();
  const { store } = setUpApp(
    [
      importProvidersFrom(EffectsModule.forFeature([ProfileEffects])),
      { provide: NotifyService, useValue: { notifyError: vi.fn(), end } },
      { provide: ModalHelperService, useValue: { openConfirmDiscardChanges } },
    ],
    { cachedUserData },
  );
  store.dispatch(loggedIn);
  const fixture = TestBed.createComponent(ProfileHealthInformationPage);
  await fixture.whenStable();
  const element = fixture.nativeElement as HTMLElement;
  const page = fixture.componentInstance;
  const backend = TestBed.inject(HttpTestingController);
  // What is loaded for the questions brings nothing new.
  for (const request of backend.match({ method: 'GET' })) request.flush(cachedUserData);
  const save = () =>
    element.querySelector<HTMLButtonElement>(`button[aria-label="${TEXTS.common.actions.save}"]`);
  return { store, fixture, element, page, backend, save, end };
}

it('asks nothing that may be answered already: without the profile there is no form', async () => {
  const { store, fixture, element, backend } = await open({ language: 'de', basicInsurance: null });
  const isAsking = () => element.querySelector('vylo-questionnaire') !== null;
  expect([isAsking(), element.querySelector('vylo-skeleton') !== null]).toEqual([false, true]);
  store.dispatch(ProfileActions.loadUserProfileFailed());
  await fixture.whenStable();
  expect([isAsking(), element.querySelector('[role=alert]') !== null]).toEqual([false, true]);

  element.querySelector<HTMLElement>(`[aria-label="${TEXTS.common.actions.retry}"]`)?.click();
  backend.expectOne({ method: 'GET' }).flush(profile);
  await fixture.whenStable();
  expect(fieldByLabel(element, TEXTS.auth.healthInformation.questions.howTall).value).toBe('170');
});

const { diabetes, doNotSufferAnyCondition } = TEXTS.auth.healthInformation.conditions;

async function tick({ fixture, element }: Awaited<ReturnType<typeof open>>, label: string) {
  const boxes = [...element.querySelectorAll('vylo-checkbox')];
  boxes
    .find(({ textContent }) => textContent.trim() === label)
    ?.querySelector('input')
    ?.click();
  await fixture.whenStable();
}

it.each([
  [
    'takes back an illness',
    'that somebody unticks, and "none" as well',
    [diabetes, doNotSufferAnyCondition],
    { weight: 61.5, conditions: '' },
  ],
  ['says nothing of illnesses and allergies', 'when only the weight is changed', [], { weight: 61.5 }],
])('%s %s, also at the second try', async (_what, _when, unticked, changes) => {
  const stored = unticked.length > 0 ? 'diabetes' : undefined;
  const opened = await open({ ...profile, conditions: stored });
  const { fixture, element, backend, save } = opened;
  typeInto(fieldByLabel(element, TEXTS.auth.healthInformation.questions.howMuchWeight), '61.5');
  for (const label of unticked) await tick(opened, label);
  for (let tries = 0; tries < 2; tries++) {
    await fixture.whenStable();
    save()?.click();
    for (const latest of backend.match({ method: 'GET' })) latest.flush({ ...profile, conditions: stored });
    const request = backend.expectOne({ method: 'PUT' });
    expect(request.request.body).toEqual(changes);
    request.flush(null, { status: 400, statusText: 'Refused' });
  }
});

it.each([
  ['another is ticked', undefined, diabetes, 'bronchialAsthma,diabetes'],
  ['somebody has none', undefined, doNotSufferAnyCondition, 'bronchialAsthma'],
  ['the ones that show are taken back', 'diabetes', doNotSufferAnyCondition, 'bronchialAsthma'],
])('keeps an illness that was saved on another device when %s', async (_what, known, ticked, saved) => {
  const opened = await open({ ...profile, weight: 61.5, conditions: known });
  await tick(opened, ticked);
  opened.store.dispatch(ProfileActions.healthQuestionsShown());
  opened.save()?.click();
  const stored = [known, 'bronchialAsthma'].filter(Boolean).join(',');
  const [slow, latest] = opened.backend.match({ method: 'GET' });
  // Its answer would end the save for the page, and take back what was ticked.
  expect(slow?.cancelled).toBe(true);
  latest?.flush({ ...profile, conditions: stored });
  const request = opened.backend.expectOne({ method: 'PUT' });
  expect(request.request.body).toEqual({ conditions: saved });
  request.flush({ ...profile, weight: 61.5, conditions: saved });
  await opened.fixture.whenStable();
  expect(opened.element.querySelectorAll('vylo-checkbox input:checked')).toHaveLength(
    saved.split(',').length,
  );
});

it.each([
  ['ticked', undefined, 'diabetes', '', 'other'],
  ['unticked', 'diabetes', '', 'diabetes', 'other,diabetes'],
])('puts an illness right that was %s by mistake, also before that is saved', async (...row) => {
  const [, known, mistake, corrected, saved] = row;
  const { store, backend } = await open({ ...profile, conditions: known });
  // As an order of medicines does, which waits for no save.
  for (const conditions of [mistake, corrected])
    store.dispatch(ProfileActions.userProfileUpdated({ userProfile: { conditions } }));
  backend.expectOne({ method: 'GET' }).flush({ ...profile, conditions: known });
  backend.expectOne({ method: 'PUT' }).flush({ ...profile, conditions: mistake });
  // Another device has saved something, too.
  const stored = [mistake, 'other'].filter(Boolean).join(',');
  backend.expectOne({ method: 'GET' }).flush({ ...profile, conditions: stored });
  expect(backend.expectOne({ method: 'PUT' }).request.body).toEqual({ conditions: saved });
});

it('saves the answers, and keeps them when the backend does not take them', async () => {
  const { fixture, element, page, backend, save, end } = await open(profile);

  expect(page.vyloCanLeave()).toBe(true);
  typeInto(fieldByLabel(element, TEXTS.auth.healthInformation.questions.howMuchWeight), '61.5');
  await fixture.whenStable();
  expect(page.vyloCanLeave()).toBe(EMPTY);

  save()?.click();
  await fixture.whenStable();
  expect(page.vyloCanLeave()).toBe(true);
  const refused = backend.expectOne({ method: 'PUT' });
  refused.flush(null, { status: 400, statusText: 'Refused' });
  await fixture.whenStable();
  expect(page.vyloCanLeave()).toBe(EMPTY);
  expect(end).not.toHaveBeenCalled();

  save()?.click();
  backend.expectOne({ method: 'PUT' }).flush({ ...profile, weight: 61.5 });
  await fixture.whenStable();
  expect(end).toHaveBeenCalledWith(TEXTS.common.error.actionFailed);
  expect(page.vyloCanLeave()).toBe(true);
  expect(isDisabled(save())).toBe(true);
});
