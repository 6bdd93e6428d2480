import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { Actions } from '@ngrx/effects';
import { type Action, StoreModule } from '@ngrx/store';
import { go, notifyError, notifySuccess } from '@vylo/core/store/core.actions';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import { dossierFeature } from '@vylo/dossier/public/dossier.store';
import { MedicalDocumentActions } from '@vylo/dossier/public/medical-document.actions';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { TEXTS, setUpApp } from '../../../testing/app';
import { dossierItem } from '../../../testing/dossier';
import { HomeDeliveryPharmacy } from '../public/home-delivery-pharmacy';
import { PrescriptionActions } from '../public/prescription.actions';
import { selectLoading, selectPrescriptionDeliveryOrder } from '../public/prescription.store';
import { PrescriptionModule } from './prescription.module';

const { confirmation, expiredDescription } = TEXTS.wallet.prescription;

const home = {
  firstName: 'Luca',
  lastName: 'Meier',
  street: 'Seestrasse 14',
  zipCode: '8002',
  city: 'Zürich',
};
const holiday = { ...home, firstName: 'Mia', street: 'Via Nassa 3', zipCode: '6900', city: 'Lugano' };
const answers = {
  height: 180,
  weight: 75,
  takeMedicaments: false,
  allergicMedicaments: false,
  conditions: '',
  pregnant: false,
  expectedDateOfBirth: null,
  breastfeeding: false,
};
const order = {
  prescriptionId: 'one',
  pharmacyId: HomeDeliveryPharmacy.MediService,
  billingAddress: home,
  deliveryAddress: holiday,
  pharmacyQuestions: answers,
};
const pickUp = { prescriptionId: 'one', pharmacyId: 'bear' };

function setUp() {
  const { store } = setUpApp([
    importProvidersFrom(PrescriptionModule, StoreModule.forFeature(dossierFeature)),
  ]);
  const backend = TestBed.inject(HttpTestingController);
  const seen: Action[] = [];
  TestBed.inject(Actions).subscribe((action) => seen.push(action));
  return {
    seen,
    dispatch: (...actions: Action[]) => actions.forEach((action) => store.dispatch(action)),
    visit: (url: string) => vi.spyOn(TestBed.inject(Router), 'url', 'get').mockReturnValue(url),
    read: <T>(selector: (state: object) => T): T => store.selectSignal(selector)(),
    request: (path: string) =>
      backend.expectOne(({ url }) => url.endsWith(`/medicalstorage/prescriptions/${path}`)),
  };
}

describe('order on a prescription', () => {
  it('grows page by page, for one prescription alone', () => {
    const { dispatch, read, seen } = setUp();
    const forProfile = { height: 180 };
    dispatch(
      PrescriptionActions.selectOnlinePharmacy(order),
      PrescriptionActions.deliveryAddressUpdated({ ...order, forProfile: null }),
      PrescriptionActions.deliveryQuestionnaireUpdated({
        prescriptionId: 'one',
        pharmacyQuestionnaire: answers,
        forProfile,
      }),
    );
    expect(read(selectPrescriptionDeliveryOrder)).toEqual(order);
    const saved = seen.filter(({ type }) => type === MedicalDocumentActions.profilePropertiesUpdated.type);
    expect(saved).toEqual([MedicalDocumentActions.profilePropertiesUpdated({ userProfile: forProfile })]);
    const pharmacyId = HomeDeliveryPharmacy.ZurRose;
    dispatch(PrescriptionActions.selectOnlinePharmacy({ prescriptionId: 'one', pharmacyId }));
    // Which asks what the user takes from others.
    const asked = { ...order, pharmacyId, pharmacyQuestions: undefined };
    expect(read(selectPrescriptionDeliveryOrder)).toEqual(asked);
    dispatch(PrescriptionActions.selectOnlinePharmacy({ prescriptionId: 'two', pharmacyId }));
    expect(read(selectPrescriptionDeliveryOrder)).toEqual({ prescriptionId: 'two', pharmacyId });
  });

  it('goes to whoever receives the parcel, and is billed home', () => {
    const { dispatch, read, request, seen, visit } = setUp();
    visit('/prescription/delivery/confirm/one');
    dispatch(PrescriptionActions.sendDeliveryOrder({ prescriptionDeliveryOrder: order }));
    expect(read(selectLoading)).toBe(true);
    const sent = request('one/home-redeem');
    expect(sent.request.body).toMatchObject({
      pharmacyId: HomeDeliveryPharmacy.MediService,
      saveToProfile: false,
      deliveryFullName: { name: 'Mia', surname: 'Meier' },
      homeAddress: { address: 'Seestrasse 14', postalCode: '8002', country: '', state: '' },
      deliveryAddress: { address: 'Via Nassa 3', city: 'Lugano' },
    });
    sent.flush(null);
    expect(read(selectLoading)).toBe(false);
    expect(seen).toContainEqual(go({ path: ['/prescription/delivery/success', 'one'], anew: true }));
  });

  it.each([
    ['home-redeem', PrescriptionActions.sendDeliveryOrder({ prescriptionDeliveryOrder: order })],
    ['pharmacy-redeem', PrescriptionActions.sendPickUpOrderClicked({ prescriptionPickUpOrder: pickUp })],
  ])('by %s says why it failed, and when there was one before', (path, send) => {
    const { dispatch, read, request, seen, visit } = setUp();
    visit('/prescription/pickup/confirm/one');
    dispatch(send);
    request(`one/${path}`).flush({ code: 'DOWN' }, { status: 503, statusText: 'Down' });
    expect(read(selectLoading)).toBe(false);
    expect(seen).toContainEqual(notifyError({ message: TEXTS.common.appointments.bookingUnanswered }));
    for (const [code, message] of [
      ['EXPIRED', expiredDescription],
      ['WRONG_PHARMACY', confirmation.wrongPharmacy],
    ] as const) {
      dispatch(send);
      request(`one/${path}`).flush({ code }, { status: 409, statusText: 'Conflict' });
      expect(seen.at(-1)).toEqual(notifyError({ message }));
    }

    dispatch(send);
    request(`one/${path}`).flush({ code: 'ALREADY_REDEEMED' }, { status: 409, statusText: 'Conflict' });
    expect(seen).toContainEqual(go({ path: ['/prescription/detail', 'one'] }));
    expect(seen).toContainEqual(notifyError({ message: confirmation.alreadyRedeemed }));
  });

  it.each([
    ['succeeded', null, 200, notifySuccess.type, confirmation.yourOrderIsTransmitted],
    ['was not the first', { code: 'ALREADY_REDEEMED' }, 409, notifyError.type, confirmation.alreadyRedeemed],
    ['came too late', { code: 'EXPIRED' }, 409, notifyError.type, expiredDescription],
  ])('that %s is named to who looks at another one, and pulls nobody back', (_, body, status, type, text) => {
    const { dispatch, request, seen, visit } = setUp();
    const items = [dossierItem('PRESCRIPTION', { id: 'one', medications: [{ name: 'Aspirin' }] })];
    dispatch(DossierActions.setDossierItems({ data: { items, notAllItemsLoaded: false } }));
    visit('/prescription/pickup/confirm/one');
    dispatch(PrescriptionActions.sendPickUpOrderClicked({ prescriptionPickUpOrder: pickUp }));
    visit('/prescription/detail/two');
    request('one/pharmacy-redeem').flush(body, { status, statusText: 'Late' });
    const message = expect.stringMatching(/^Aspirin, .* – /) as string;
    expect(seen).toContainEqual(expect.objectContaining({ type, message }));
    expect(seen).toContainEqual(
      expect.objectContaining({ message: expect.stringContaining(text) as string }),
    );
    expect(seen.filter((action) => action.type === go.type)).toEqual([]);
  });

  it('can be sent again after the session was lost', () => {
    const { dispatch, read } = setUp();
    dispatch(
      PrescriptionActions.sendPickUpOrderClicked({ prescriptionPickUpOrder: pickUp }),
      SharedAuthActions.unknownOrInvalidRefreshTokenDetected(),
    );
    expect(read(selectLoading)).toBe(false);
  });
});
