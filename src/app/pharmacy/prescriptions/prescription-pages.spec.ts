import { TEXTS } from '../../../testing/app';
import { isDisabled } from '../../../testing/buttons';
import { dossierItem } from '../../../testing/dossier';
import { pharmacy } from '../../../testing/pharmacies';
import { luca, openPrescriptions, prescription } from '../../../testing/prescriptions';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import { HomeDeliveryPharmacy } from '../public/home-delivery-pharmacy';
import { PharmacyActions } from '../public/pharmacy.actions';
import { PrescriptionActions } from '../public/prescription.actions';
import { selectPrescriptionPickUpOrder } from '../public/prescription.store';

const { common, wallet } = TEXTS;
const { status } = wallet.prescription;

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
      wallet.prescription.vaccinationFirst,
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
    const { open, page, setDossier } = await openPrescriptions();
    setDossier(prescription('one', known));
    await open('detail/one');
    expect(page().textContent).toContain(text);
    const buttons = [...page().querySelectorAll('ion-footer button')];
    expect(buttons.map(({ textContent }) => textContent.trim()).join(', ')).toBe(action);
  });

  it.each([
    ['its vaccination first', [{ name: 'Dafalgan' }], wallet.prescription.vaccinationFirst],
    ['the vaccination', [], wallet.prescription.vaccinationAppointmentHint],
  ])('asks to book %s, until that is booked', async (_what, others, hint) => {
    const { open, page, setDossier, settle } = await openPrescriptions();
    const medications = [{ name: 'Vaxigrip', atcCode: 'J07BB02' }, ...others];
    const bookedFor = (prescriptionId: string) => dossierItem('GENERIC_APPOINTMENT', { prescriptionId });
    setDossier(prescription('one', { medications }), bookedFor('two'));
    await open('detail/one');
    expect(page().textContent).toContain(hint);
    setDossier(prescription('one', { medications }), bookedFor('one'));
    await settle();
    expect(page().textContent).not.toContain(hint);
  });

  it('says for whom it is, and what to take and when, before it asks how to get it', async () => {
    // While the profile is on its way, too.
    const { open, page, setDossier } = await openPrescriptions({ ...luca, firstName: '', lastName: '' });
    const algifor = {
      name: 'Algifor Dolo Junior',
      posology: { timing: [{ event: '08:00', dose: '1' }], comment: '' },
    };
    setDossier(prescription('one', { patient: { name: 'Mia Meier' }, medications: [algifor] }));
    await open('detail/one');
    const order = ['Mia Meier', 'Algifor', wallet.prescription.orderMethod].join('.*');
    expect(page().textContent).toMatch(new RegExp(order, 's'));
    const values = [...page().querySelectorAll('dd')].map(({ textContent }) => textContent);
    expect(values.slice(1, 4)).toEqual(['1', 'Mia Meier', 'one']);
    expect(page().querySelector('dd dt')?.textContent).toBe('08:00');
  });

  it('that cannot be loaded is not said to be missing', async () => {
    const { open, page, setDossier, settle, store } = await openPrescriptions();
    store.dispatch(DossierActions.loadDossierItemsFailed());
    await open('detail/two');
    expect(page().textContent).toContain(common.error.dataLoadingError);
    setDossier(prescription('one'));
    await settle();
    expect(page().textContent).toContain(wallet.prescription.detail.notFound);
  });
});

it('a pharmacy is chosen for the prescription it was opened for, whatever was ordered since', async () => {
  const { open, store, settle, tap } = await openPrescriptions();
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

it.each(['delivery/success/one', 'pickup/success'])(
  'of siblings with the same medicine %s says for whom it was ordered',
  async (address) => {
    const { open, page, setDossier, store } = await openPrescriptions();
    const medications = [{ name: 'Algifor' }];
    setDossier(
      prescription('two', { medications, patient: { name: 'Tim Meier', birthDate: '2022-05-01' } }),
      prescription('one', { medications, patient: { name: 'Mia Meier', birthDate: '2019-03-08' } }),
    );
    await open('start');
    store.dispatch(PrescriptionActions.pharmacyChooseClicked({ prescriptionId: 'one', pharmacyId: 'bear' }));
    store.dispatch(PrescriptionActions.sendPickUpOrderSucceeded({ prescriptionId: 'one' }));
    await open(address);
    expect(page().textContent).toMatch(/Algifor\s*Für Mia Meier, 08.03.2019/);
  },
);

it('a prescription that was ordered meanwhile is not chosen any more', async () => {
  const { button, open, page, setDossier, settle } = await openPrescriptions();
  await open('overview');
  page().querySelector<HTMLElement>('vylo-dossier-item-card button')?.click();
  await settle();
  expect(isDisabled(button(TEXTS.services.ORDER_MEDICATION.title))).toBe(false);
  setDossier(prescription('one', { status: 'redeemed' }));
  await settle();
  expect(isDisabled(button(TEXTS.services.ORDER_MEDICATION.title))).toBe(true);
});
