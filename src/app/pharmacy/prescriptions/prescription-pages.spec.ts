import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { StoreModule } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import { dossierFeature } from '@vylo/dossier/public/dossier.store';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import type { UserProfile } from '@vylo/profile/public/user-profile';
import { TEXTS, loggedIn, setUpApp } from '../../../testing/app';
import { dossierItem } from '../../../testing/dossier';
import { fieldByLabel, typeInto } from '../../../testing/fields';
import { openPages } from '../../../testing/pages';
import { pharmacy } from '../../../testing/pharmacies';
import { HomeDeliveryPharmacy } from '../public/home-delivery-pharmacy';
import type { Prescription } from '../public/prescription';
import { PharmacyActions } from '../public/pharmacy.actions';
import { PrescriptionActions } from '../public/prescription.actions';
import { selectPrescriptionPickUpOrder } from '../public/prescription.store';
import { PrescriptionModule } from './prescription.module';

const { common, wallet } = TEXTS;
const { delivery, questions, status } = wallet.prescription;
const { address } = common.user;
const health = TEXTS.auth.healthInformation.questions;

const luca: UserProfile = {
  userId: 'luca',
  language: 'de',
  basicInsurance: { insurerId: '32' },
  firstName: 'Luca',
  lastName: 'Meier',
  street: 'Seestrasse 14',
  zipCode: '8002',
  city: 'Zürich',
  gender: 'f',
  height: 170,
  weight: 60,
};

const prescription = (id: string, known: Partial<Prescription> = {}) =>
  dossierItem('PRESCRIPTION', {
    id,
    status: 'active',
    issueDateTime: '2026-01-15T08:00:00.000Z',
    medications: [{ name: `Medicine ${id}` }],
    ...known,
  });

async function setUp(userProfile: UserProfile = luca) {
  vi.spyOn(logger, 'error').mockReturnValue();
  const { store } = setUpApp([
    importProvidersFrom(StoreModule.forFeature(dossierFeature)),
    provideRouter([{ path: 'prescription', loadChildren: () => PrescriptionModule }]),
  ]);
  const setProfile = (profile: UserProfile) =>
    store.dispatch(ProfileActions.loadUserProfileSucceeded({ userProfile: profile }));
  const setDossier = (...items: ReturnType<typeof prescription>[]) =>
    store.dispatch(DossierActions.setDossierItems({ data: { items, notAllItemsLoaded: false } }));
  store.dispatch(loggedIn);
  setProfile(userProfile);
  setDossier(prescription('one'));
  const { button, harness, page, settle } = await openPages();
  return {
    store,
    setProfile,
    setDossier,
    page,
    button,
    settle,
    open: async (address: string) => {
      await harness.navigateByUrl(`/prescription/${address}`);
      await settle();
    },
    type: async (label: string, text: string) => {
      typeInto(fieldByLabel(page(), label), text);
      await settle();
    },
    tap: async (text: string) => {
      const box = [...page().querySelectorAll('vylo-checkbox, vylo-radio-group label')].find((each) =>
        each.textContent.includes(text),
      );
      (button(text) ?? box?.querySelector('input'))?.click();
      await settle();
    },
    address: () => TestBed.inject(Router).url,
  };
}

const begin = (prescriptionId: string) =>
  PrescriptionActions.selectOnlinePharmacy({ prescriptionId, pharmacyId: HomeDeliveryPharmacy.Amavita });

const home = { firstName: 'Luca', lastName: 'Meier', street: 'Weg 1', zipCode: '8002', city: 'Zürich' };
const sentHome = PrescriptionActions.deliveryAddressUpdated({
  prescriptionId: 'one',
  billingAddress: home,
  deliveryAddress: home,
  forProfile: null,
});

describe('a prescription', () => {
  it.each([
    ['ready to order', {}, status.active, wallet.prescription.order],
    [
      'for a vaccine',
      { medications: [{ name: 'Vaxigrip', atcCode: 'J07BB02' }] },
      status.active,
      wallet.prescription.bookVaccinationAppointment,
    ],
    [
      'for a vaccine for somebody else',
      { medications: [{ name: 'Stamaril', atcCode: 'J07BL01' }], patient: { name: 'Mia Meier' } },
      'Dieses Rezept ist für Mia Meier.',
      '',
    ],
    [
      'for a vaccine and a medicine',
      { medications: [{ name: 'Vaxigrip', atcCode: 'J07BB02' }, { name: 'Dafalgan' }] },
      wallet.prescription.orderMethod,
      `${wallet.prescription.order}, ${wallet.prescription.bookVaccinationAppointment}`,
    ],
    ['being processed', { status: 'processing' }, wallet.prescription.processingHint, ''],
    [
      'sent home',
      { status: 'redeemed', pharmacy: { id: HomeDeliveryPharmacy.ZurRose, name: '' } },
      'ZurRose',
      '',
    ],
    ['picked up', { status: 'redeemed', pharmacy: { id: 'bear', name: 'Bären' } }, 'Bären', ''],
    ['of a kind that only the server knows', { status: 'new' }, 'Medicine one', ''],
  ])('%s', async (_, known, text, action) => {
    const { open, page, setDossier } = await setUp();
    setDossier(prescription('one', known));
    await open('detail/one');
    expect(page().textContent).toContain(text);
    const buttons = [...page().querySelectorAll('ion-footer button')];
    expect(buttons.map(({ textContent }) => textContent.trim()).join(', ')).toBe(action);
  });

  it('says for whom it is, and then when to take how much', async () => {
    const { open, page, setDossier } = await setUp();
    const algifor = {
      name: 'Algifor Dolo Junior',
      posology: { timing: [{ event: '08:00', dose: '1' }], comment: '' },
    };
    setDossier(prescription('one', { patient: { name: 'Mia Meier' }, medications: [algifor] }));
    await open('detail/one');
    const values = [...page().querySelectorAll('dd')].map(({ textContent }) => textContent);
    expect(values.slice(0, 3)).toEqual(['Mia Meier', '08:00: 1', 'one']);
  });

  it('that cannot be loaded is not said to be missing', async () => {
    const { open, page, setDossier, settle, store } = await setUp();
    store.dispatch(DossierActions.loadDossierItemsFailed());
    await open('detail/two');
    expect(page().textContent).toContain(common.error.dataLoadingError);
    setDossier(prescription('one'));
    await settle();
    expect(page().textContent).toContain(wallet.prescription.detail.notFound);
  });
});

it('a pharmacy is chosen for the prescription it was opened for, whatever was ordered since', async () => {
  const { open, store, settle, tap } = await setUp();
  await open('pickup/search-pharmacy/detail/bear?prescription=one');
  store.dispatch(PharmacyActions.loadPharmacySuccess({ pharmacy: pharmacy('bear') }));
  store.dispatch(PrescriptionActions.pharmacyChooseClicked({ prescriptionId: 'two', pharmacyId: 'lion' }));
  await settle();
  await tap(wallet.prescription.pickup.actions.choosePharmacy);
  expect(store.selectSignal(selectPrescriptionPickUpOrder)()).toEqual({
    prescriptionId: 'one',
    pharmacyId: 'bear',
  });
});

it('a prescription that was ordered meanwhile is not chosen any more', async () => {
  const { button, open, page, setDossier, settle } = await setUp();
  await open('overview');
  page().querySelector<HTMLElement>('vylo-dossier-item-card button')?.click();
  await settle();
  expect(button(TEXTS.services.ORDER_MEDICATION.title)?.disabled).toBe(false);
  setDossier(prescription('one', { status: 'redeemed' }));
  await settle();
  expect(button(TEXTS.services.ORDER_MEDICATION.title)?.disabled).toBe(true);
});

describe('a parcel', () => {
  it('goes to what was typed, also when the profile changes meanwhile', async () => {
    const { button, open, page, setProfile, settle, store, type } = await setUp({ ...luca, lastName: null });
    await open('start');
    store.dispatch(begin('one'));
    await open('delivery/address/one');
    expect(page().textContent).toContain(delivery.nameMissing);
    await type(address.street, 'Rue de l’Ale 3');
    expect(button(common.actions.next)?.disabled).toBe(true);

    setProfile({ ...luca, street: 'Hauptstrasse 1', city: 'Bern' });
    await settle();
    expect(fieldByLabel(page(), common.user.lastName).value).toBe('Meier');
    expect(fieldByLabel(page(), address.street).value).toBe('Rue de l’Ale 3');
    expect(fieldByLabel(page(), address.city).value).toBe('Bern');
    expect(button(common.actions.next)?.disabled).toBe(false);
  });

  it.each([
    ['yes', true, '31.12.2099', '2099-12-31'],
    ['yes, with half a date', true, '31.1', null],
    ['no, after a date was typed', false, '31.12.2099', null],
  ])('comes with all answers, a readable one about pregnancy: %s', async (_, pregnant, typed, expected) => {
    const ofProfile = { allergicMedicaments: true, takeMedicaments: false, conditions: 'diabetes' };
    const { button, open, page, settle, store, tap, type } = await setUp({ ...luca, ...ofProfile });
    await open('start');
    store.dispatch(begin('one'));
    store.dispatch(sentHome);
    await open('delivery/questionnaire/one');
    const [yes, no] = page().querySelectorAll<HTMLElement>('vylo-radio-group input');
    yes?.click();
    await settle();
    await type(questions.expectedDate, typed);
    if (!pregnant) no?.click();
    page().querySelector<HTMLElement>(`[aria-label="${questions.breastfeeding}"] input`)?.click();
    await settle();
    expect(button(common.actions.next)?.disabled).toBe(true);
    await tap(questions.confirmation);
    await tap(common.actions.next);
    await vi.waitFor(() => expect(button(delivery.detail.placeOrder)).toBeDefined());
    page().querySelector<HTMLInputElement>('vylo-legal-agreement input')?.click();
    await settle();
    await tap(delivery.detail.placeOrder);
    const sent = TestBed.inject(HttpTestingController).expectOne(({ url }) => url.endsWith('/home-redeem'));
    expect(sent.request.body).toMatchObject({
      pharmacyQuestions: { ...ofProfile, pregnant, expectedDateOfBirth: expected, breastfeeding: true },
    });
  });

  const ill: UserProfile = {
    ...luca,
    gender: 'm',
    birthdate: '1980-03-05',
    allergicMedicaments: true,
    conditions: 'diabetes',
  };
  const known = { height: '170', isAllergic: true };
  it.each([
    ['the user', 'Meier Luca Andrea', '1980-03-05', {}, { ...known, asksAboutPregnancy: false }],
    [
      'a user of unknown sex',
      'Luca Meier',
      undefined,
      { gender: null },
      { ...known, asksAboutPregnancy: true },
    ],
    ['his wife', 'Mia Meier', '1980-03-05', {}, { height: '', isAllergic: false, asksAboutPregnancy: true }],
    ['his son', 'Luca Meier', '2012-07-01', {}, { height: '', isAllergic: false, asksAboutPregnancy: true }],
  ])('comes with answers about %s', async (_, name, birthDate, profile, expected) => {
    const { open, page, setDossier, store } = await setUp({ ...ill, ...profile });
    setDossier(prescription('one', { patient: { name, birthDate } }));
    await open('start');
    store.dispatch(begin('one'));
    store.dispatch(sentHome);
    await open('delivery/questionnaire/one');
    const isForOther = expected.height === '';
    expect(page().textContent.includes(name)).toBe(isForOther);
    expect(page().textContent.includes(questions.check)).toBe(isForOther);
    expect(page().textContent.includes(questions.saveData)).toBe(!isForOther);
    expect({
      height: fieldByLabel(page(), health.howTall).value,
      isAllergic: page().querySelector<HTMLInputElement>(`[aria-label="${health.areYouAllergic}"] input`)
        ?.checked,
      asksAboutPregnancy: page().textContent.includes(questions.pregnant),
    }).toEqual(expected);
  });

  it('is only confirmed for the prescription that the order was begun for', async () => {
    const { address: current, open, store } = await setUp();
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
