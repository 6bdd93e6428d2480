import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { Actions, ofType } from '@ngrx/effects';
import type { UserProfile } from '@vylo/profile/public/user-profile';
import { firstValueFrom } from 'rxjs';
import { TEXTS } from '../../../../testing/app';
import { isDisabled } from '../../../../testing/buttons';
import { fieldByLabel } from '../../../../testing/fields';
import { luca, openPrescriptions, prescription } from '../../../../testing/prescriptions';
import { HomeDeliveryPharmacy } from '../../public/home-delivery-pharmacy';
import { PrescriptionActions } from '../../public/prescription.actions';

const { common, wallet } = TEXTS;
const { delivery, questions } = wallet.prescription;
const { address } = common.user;
const health = TEXTS.auth.healthInformation.questions;

const begin = (prescriptionId: string) =>
  PrescriptionActions.selectOnlinePharmacy({ prescriptionId, pharmacyId: HomeDeliveryPharmacy.Amavita });

const home = { firstName: 'Luca', lastName: 'Meier', street: 'Weg 1', zipCode: '8002', city: 'Zürich' };
const sentHome = PrescriptionActions.deliveryAddressUpdated({
  prescriptionId: 'one',
  billingAddress: home,
  deliveryAddress: home,
  forProfile: null,
});

it.each([
  ['the user', { name: 'Luca Meier' }, 'TESSAN'],
  ['a child, who may be insured elsewhere', { name: 'Mia Meier' }, 'OTHER'],
] as const)('tells who gets the bill for medicines of %s', async (_, patient, cluster) => {
  const basicInsurance = { insurerId: '8' };
  const { open, page, setDossier } = await openPrescriptions({ ...luca, basicInsurance });
  setDossier(prescription('one', { patient }));
  await open('delivery/select-pharmacy/one');
  const offer = page().querySelector('.rich-text')?.innerHTML;
  expect(offer).toBe(wallet.prescription.selectPharmacy.Amavita[cluster].info);
});

describe('a parcel', () => {
  it('goes to what was typed, also when the profile changes meanwhile', async () => {
    const { button, open, page, setProfile, settle, store, type } = await openPrescriptions({
      ...luca,
      lastName: null,
    });
    await open('start');
    store.dispatch(begin('one'));
    await open('delivery/address/one');
    expect(page().textContent).toContain(delivery.nameMissing);
    await type(address.street, 'Rue de l’Ale 3');
    expect(isDisabled(button(common.actions.next))).toBe(true);

    setProfile({ ...luca, street: 'Hauptstrasse 1', city: 'Bern' });
    await settle();
    for (const visit of ['first', 'second']) {
      if (visit === 'second') {
        await open('start');
        await open('delivery/address/one');
      }
      expect(fieldByLabel(page(), common.user.lastName).value).toBe('Meier');
      expect(fieldByLabel(page(), address.street).value).toBe('Rue de l’Ale 3');
      // That street may not exist in Bern.
      expect(fieldByLabel(page(), address.city).value).toBe('Zürich');
      expect(isDisabled(button(common.actions.next))).toBe(false);
    }
  });

  it('finds the home address after a look back, also when somebody was quicker than the profile', async () => {
    const { street, zipCode, city, ...nameOnly } = luca;
    const { open, page, setProfile, store, tap } = await openPrescriptions(nameOnly);
    await open('start');
    store.dispatch(begin('one'));
    await open('delivery/address/one');
    await tap(delivery.differentAddress);
    setProfile(luca);
    await open('start');
    await open('delivery/address/one');
    const shown = [address.street, address.zipCode, address.city].map(
      (label) => fieldByLabel(page(), label).value,
    );
    expect(shown).toEqual([street, zipCode, city]);
  });

  it('tells the profile no address that was not typed: it may know a newer one', async () => {
    const { open, store, tap } = await openPrescriptions(luca);
    await open('start');
    store.dispatch(begin('one'));
    await open('delivery/address/one');
    await tap(delivery.saveDataIntoMyProfile);
    const kept = firstValueFrom(
      TestBed.inject(Actions).pipe(ofType(PrescriptionActions.deliveryAddressUpdated)),
    );
    await tap(common.actions.next);
    expect((await kept).forProfile).toBeNull();
  });

  it.each([
    ['yes', true, '31.12.2099', '2099-12-31'],
    ['yes, with half a date', true, '31.1', null],
    ['no, after a date was typed', false, '31.12.2099', null],
  ])('waits for all answers, a readable one about pregnancy: %s', async (_, pregnant, typed, expected) => {
    const ofProfile = { allergicMedicaments: true, takeMedicaments: false, conditions: 'diabetes' };
    const { answer, button, open, page, settle, store, tap, type } = await openPrescriptions({
      ...luca,
      ...ofProfile,
    });
    await open('start');
    store.dispatch(begin('one'));
    store.dispatch(sentHome);
    await open('delivery/questionnaire/one');
    await tap(questions.confirmation);
    await answer(questions.pregnant, true);
    await type(questions.expectedDate, typed);
    if (!pregnant) await answer(questions.pregnant, false);
    await answer(questions.breastfeeding, true);
    expect(isDisabled(button(common.actions.next))).toBe(true);
    expect(page().textContent).toContain(questions.unanswered);
    // The profile means all medicines, this question those of other pharmacies.
    await answer(health.takingMedicationsNotObtainedThroughUs, true);
    expect(page().textContent).not.toContain(questions.unanswered);
    await tap(questions.saveData);
    const kept = firstValueFrom(
      TestBed.inject(Actions).pipe(ofType(PrescriptionActions.deliveryQuestionnaireUpdated)),
    );
    await tap(common.actions.next);
    // The rest was not answered here, and may be newer in the profile.
    expect((await kept).forProfile).toEqual({});
    await vi.waitFor(() => expect(button(delivery.detail.placeOrder)).toBeDefined());
    page().querySelector<HTMLInputElement>('vylo-legal-agreement input')?.click();
    await settle();
    await tap(delivery.detail.placeOrder);
    const sent = TestBed.inject(HttpTestingController).expectOne(({ url }) => url.endsWith('/home-redeem'));
    const pharmacyQuestions = {
      ...{
        height: 170,
        weight: 60,
        allergicMedicaments: true,
        takeMedicaments: true,
        conditions: 'diabetes',
      },
      ...{ pregnant, expectedDateOfBirth: expected, breastfeeding: true },
    };
    expect(sent.request.body).toMatchObject({ pharmacyQuestions });
  });

  it('brings back what was answered, but for what another pharmacy may see differently', async () => {
    const { answer, checked, open, store, tap } = await openPrescriptions();
    const ask = async () => {
      store.dispatch(begin('one'));
      store.dispatch(sentHome);
      await open('delivery/questionnaire/one');
    };
    await open('start');
    await ask();
    await answer(questions.breastfeeding, false);
    await answer(health.takingMedicationsNotObtainedThroughUs, false);
    await tap(TEXTS.auth.healthInformation.conditions.doNotSufferAnyCondition);
    await open('overview');
    await ask();
    expect(checked()).toEqual([
      common.actions.no,
      TEXTS.auth.healthInformation.conditions.doNotSufferAnyCondition,
    ]);
  });

  const ill: UserProfile = {
    ...luca,
    gender: 'm',
    birthdate: '1980-03-05',
    allergicMedicaments: true,
    conditions: 'diabetes',
  };
  const known = { height: '170', isAllergic: true, isForOther: false };
  const unknown = { height: '', isAllergic: false, isForOther: true };
  it.each([
    ['the user', 'Meier Luca Andrea', '1980-03-05', {}, { ...known, asksAboutPregnancy: false }],
    [
      'a user of unknown sex',
      'Luca Meier',
      undefined,
      { gender: null },
      { ...known, asksAboutPregnancy: true },
    ],
    [
      'a woman of seventy',
      'Luca Meier',
      undefined,
      { gender: 'f', birthdate: '1950-03-05' },
      { ...known, asksAboutPregnancy: false },
    ],
    [
      'somebody who may be the user',
      'Luca Meier',
      '1980-03-05',
      { birthdate: null },
      { ...unknown, isForOther: false, asksAboutPregnancy: true },
    ],
    [
      'a child without a name',
      '',
      '2020-07-01',
      {},
      { ...unknown, isForOther: false, asksAboutPregnancy: false },
    ],
    [
      'somebody whose date of birth is none',
      'Luca Meier',
      'unknown',
      { gender: 'f', birthdate: null },
      { ...unknown, isForOther: false, asksAboutPregnancy: true },
    ],
    ['his wife', 'Mia Meier', '1980-03-05', {}, { ...unknown, asksAboutPregnancy: true }],
    ['his small son', 'Luca Meier', '2020-07-01', {}, { ...unknown, asksAboutPregnancy: false }],
  ] as const)('comes with answers about %s', async (_, name, birthDate, profile, expected) => {
    vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-07-13T10:00:00Z') });
    const { checked, open, page, setDossier, store } = await openPrescriptions({ ...ill, ...profile });
    setDossier(prescription('one', { patient: { name, birthDate } }));
    await open('start');
    store.dispatch(begin('one'));
    store.dispatch(sentHome);
    await open('delivery/questionnaire/one');
    const { isForOther } = expected;
    const asked = isForOther ? TEXTS.auth.healthInformation.questionsForOther : { ...health, ...questions };
    // A child's answers never get into the profile of who orders.
    expect(page().textContent.includes(questions.saveData)).toBe(!isForOther && birthDate !== '2020-07-01');
    expect({
      height: fieldByLabel(page(), asked.howTall).value,
      isAllergic: checked().includes(common.actions.yes),
      isForOther: page().textContent.includes(questions.forOther.split('#')[0] ?? ''),
      asksAboutPregnancy: page().textContent.includes(asked.pregnant),
    }).toEqual(expected);
    vi.useRealTimers();
  });

  it('is only confirmed for the prescription that the order was begun for', async () => {
    const { address: current, open, store } = await openPrescriptions();
    await open('start');
    store.dispatch(begin('two'));
    await open('delivery/confirm/one');
    expect(current()).toBe('/prescription/delivery/select-pharmacy/one');
    await open('pickup/confirm/one');
    expect(current()).toBe('/prescription/pickup/search-pharmacy/one');
    await open('delivery/success/one');
    expect(current()).toBe('/prescription/detail/one');
    // What was answered for one patient says nothing of the next.
    store.dispatch(begin('one'));
    store.dispatch(sentHome);
    store.dispatch(begin('two'));
    await open('delivery/questionnaire/two');
    expect(current()).toBe('/prescription/delivery/select-pharmacy/two');
  });
});
