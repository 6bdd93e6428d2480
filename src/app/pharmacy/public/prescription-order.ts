/** What somebody orders on an e-prescription: sent home by a mail-order pharmacy, or to be picked up. */

export interface PrescriptionAddress {
  firstName: string;
  lastName: string;
  street: string;
  /** Swiss, as typed. */
  zipCode: string;
  city: string;
}

/** What the pharmacist has to know. */
export interface PharmacyQuestionnaire {
  /** Centimetres. */
  height: number;
  /** Kilograms. */
  weight: number;
  /** Others than those that this pharmacy knows of. */
  takeMedicaments: boolean;
  allergicMedicaments: boolean;
  /** See `joinConditions`. */
  conditions: string;
  pregnant: boolean;
  /** yyyy-MM-dd, only together with `pregnant`. */
  expectedDateOfBirth: string | null;
  breastfeeding: boolean;
}

/** What stands in a form, half filled in or not. */
export interface TypedAddresses {
  /** Only once something was typed there. */
  home?: Pick<PrescriptionAddress, 'street' | 'zipCode' | 'city'>;
  saveToProfile: boolean;
  isSentHome: boolean;
  other: PrescriptionAddress;
}
/** What the user has answered so far, by the names of the fields. */
export type TypedAnswers = Readonly<Record<string, unknown>>;

export interface PrescriptionDeliveryOrder {
  prescriptionId: string;
  /** One of `HomeDeliveryPharmacy`. */
  pharmacyId: string;
  billingAddress: PrescriptionAddress;
  deliveryAddress: PrescriptionAddress;
  pharmacyQuestions: PharmacyQuestionnaire;
}

export interface PrescriptionPickUpOrder {
  prescriptionId: string;
  pharmacyId: string;
}

interface RequestAddress {
  address: string;
  city: string;
  postalCode: string;
  country: '';
  state: '';
}

/** A delivery order as the backend takes it. */
export interface HomeRedeemRequest {
  pharmacyId: string;
  saveToProfile: false;
  deliveryFullName: { name: string; surname: string };
  homeAddress: RequestAddress;
  deliveryAddress: RequestAddress;
  pharmacyQuestions: PharmacyQuestionnaire;
}
