import { createAction, createActionGroup, emptyProps, props } from '@ngrx/store';
import type { UserProfile } from '@vylo/profile/public/user-profile';
import type { PharmacySearchParams } from './pharmacy-search';
import type {
  PharmacyQuestionnaire,
  PrescriptionDeliveryOrder,
  PrescriptionPickUpOrder,
  TypedAddresses,
  TypedAnswers,
} from './prescription-order';

interface OnePrescription {
  prescriptionId: string;
}
interface OnePharmacy {
  pharmacyId: string;
}

interface Refusal extends OnePrescription {
  /** What the backend says about an order that it will never take. */
  code?: unknown;
}

interface ForProfile {
  /** What the user wants to keep there, too. */
  forProfile: Partial<UserProfile> | null;
}

export const PrescriptionActions = {
  prescriptionOverviewEntered: createAction('[Prescription] Overview Entered'),
  prescriptionDetailEntered: createAction('[Prescription] Detail Entered', props<{ itemId: string }>()),
  ...createActionGroup({
    source: 'Prescription',
    events: {
      'Order Medication Clicked': props<OnePrescription>(),
      'Order New Prescription Clicked': emptyProps(),
      'Deliver Prescription Clicked': props<OnePrescription>(),
      'Pickup Prescription Clicked': props<OnePrescription>(),
      'Start Vaccination Appointment Booking': props<OnePrescription>(),
      /** Of either kind, after a question. */
      'Delivery Or Pick Up Process Aborted': emptyProps(),

      // Sent home
      'Select Online Pharmacy': props<OnePrescription & OnePharmacy>(),
      /** Only what is confirmed afterwards counts. */
      'Delivery Address Typed': props<OnePrescription & { addresses: TypedAddresses }>(),
      'Delivery Address Updated': props<
        Pick<PrescriptionDeliveryOrder, 'prescriptionId' | 'billingAddress' | 'deliveryAddress'> & ForProfile
      >(),
      'Delivery Questionnaire Typed': props<OnePrescription & { answers: TypedAnswers }>(),
      'Delivery Questionnaire Updated': props<
        OnePrescription & { pharmacyQuestionnaire: PharmacyQuestionnaire } & ForProfile
      >(),
      'Send Delivery Order': props<{ prescriptionDeliveryOrder: PrescriptionDeliveryOrder }>(),

      // Picked up
      'Search Pharmacy Page Entered': emptyProps(),
      'Search Pharmacies Clicked': props<OnePrescription & { searchParams: PharmacySearchParams }>(),
      'Detail Pharmacy Page Entered': props<OnePharmacy>(),
      'Pharmacy Choose Clicked': props<PrescriptionPickUpOrder>(),
      'Send Pick Up Order Clicked': props<{ prescriptionPickUpOrder: PrescriptionPickUpOrder }>(),
    },
  }),
  ...createActionGroup({
    source: 'Prescription API',
    events: {
      'Send Delivery Order Success': props<OnePrescription>(),
      'Send Delivery Order Failure': props<Refusal>(),
      'Send Pick Up Order Succeeded': props<OnePrescription>(),
      'Send Pick Up Order Failed': props<Refusal>(),
      /** By an earlier order whose answer got lost, or on another device. */
      'Prescription Already Redeemed': props<OnePrescription>(),
    },
  }),
};
