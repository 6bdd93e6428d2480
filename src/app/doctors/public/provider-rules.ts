import { GenericBookingType } from '@vylo/booking/public/generic-booking-type';
import { InsuranceModelId, insurersByName } from '@vylo/profile/public/insurer-registry';
import type { BasicInsurance } from '@vylo/profile/public/user-profile';
import type { Specialty } from './doctor-search';
import {
  type DoctorConnect,
  DoctorConnectionState,
  DoctorConnectionType,
  type HealthProvider,
  HealthProviderType,
  OndalinkProductType,
} from './health-provider';

/** What a doctor or practice is and offers. A provider that is not there offers nothing. */
type MaybeProvider = HealthProvider | null | undefined;

const isPractice = (provider: MaybeProvider) => provider?.type === HealthProviderType.ZR_ORGANIZATION;

export function getDoctorType({ type }: HealthProvider): 'doctor' | 'organization' | null {
  if (type === HealthProviderType.ZR_PRACTITIONER) return 'doctor';
  return type === HealthProviderType.ZR_ORGANIZATION ? 'organization' : null;
}

/** Whether the doctor still works there, or the practice still exists. */
export function isDoctorActive({ type, practitioner, organization }: HealthProvider): boolean {
  if (type === HealthProviderType.ZR_PRACTITIONER) return practitioner?.active ?? true;
  return type !== HealthProviderType.ZR_ORGANIZATION || (organization.active ?? true);
}

/** Who bills, or the speciality when no doctor was chosen. */
export const getZsrId = (specialty: Specialty | null | undefined, provider: MaybeProvider): string | null =>
  (provider ? (provider.practitioner?.zsrId ?? provider.organization.zsrId) : specialty?.code) ?? null;

const DIRECT_ACCESS: readonly string[] = [
  '1003', // gynaecology
  '1007', // ophthalmology
];

/** Nobody needs a referral to see these. */
export const isDirectAccessSpecialty = (provider: MaybeProvider): boolean =>
  provider?.practitioner?.specialtyCodes.some((code) => DIRECT_ACCESS.includes(code)) ?? false;

// Booking

export const isDoctorMedicosearchBookable = (provider: MaybeProvider): boolean =>
  Boolean(provider?.extensions?.appointmentBooking?.medicosearch?.practicePermanentId);

export const isDoctorGoscheduleBookable = (provider: MaybeProvider): boolean =>
  Boolean(provider?.extensions?.appointmentBooking?.goScheduleDoctor?.id);

/** Newer servers may know more types, which this app cannot book. */
export const getGenericBookingTypes = (provider: MaybeProvider): readonly GenericBookingType[] =>
  provider?.extensions?.genericBookingTypes?.filter((type) => type in GenericBookingType) ?? [];

/** Whether a tap on "Book appointment" leads anywhere. */
export const isDoctorBookable = (provider: HealthProvider): boolean =>
  isPractice(provider)
    ? Boolean(provider.organization.appointmentsBookable)
    : isDoctorMedicosearchBookable(provider) ||
      isDoctorGoscheduleBookable(provider) ||
      getGenericBookingTypes(provider).length > 0;

/** Only those who have been there before get an appointment. */
export const takesNoNewPatients = (provider: MaybeProvider): boolean =>
  provider?.type === HealthProviderType.ZR_PRACTITIONER &&
  provider.extensions?.appointmentBooking?.medicosearch?.newPatientAllowed === false;

/** Whether booking is offered at all, be it possible right now or not. */
export const isBookingHpdEnabled = (provider: HealthProvider): boolean =>
  Boolean(
    isPractice(provider)
      ? provider.organization.appointmentsBookable
      : provider.extensions?.appointmentBooking?.hpdEnabled,
  );

// Connections, and the documents that are shared through them

export const isConnected = (provider: MaybeProvider): boolean =>
  provider?.extensions?.doctorConnect?.connection?.status === DoctorConnectionState.CONNECTED;

/** Who still waits for an answer may ask again. */
const canDoctorBeAsked = (provider: MaybeProvider): boolean =>
  Boolean(provider?.extensions?.doctorConnect?.connectable) && !isConnected(provider);

/** For the icon on a card: for a practice it tells whether any of its doctors shares documents. */
export const isDoctorConnectable = (provider: MaybeProvider): boolean =>
  isPractice(provider) ? Boolean(provider?.organization.documentSharingEnabled) : canDoctorBeAsked(provider);

/** For the entry on the page: whether this very doctor or practice can be asked. */
export const isDocumentSharingEnabled = (provider: MaybeProvider): boolean =>
  isPractice(provider)
    ? Boolean(provider?.organization.documentSharingEnabledForPractice)
    : canDoctorBeAsked(provider);

export const canReceiveDocuments = (provider: MaybeProvider): boolean =>
  Boolean(provider?.extensions?.receivingDocuments?.receivingDocumentsEnabled);

/** With whom the user is connected: the doctor, or the whole practice. */
export function getConnectableName(provider: MaybeProvider): string {
  const isWithDoctor =
    provider?.extensions?.doctorConnect?.connection?.connectionType === DoctorConnectionType.DOCTOR;
  return (isWithDoctor ? provider.practitioner?.name : provider?.organization.name) ?? '';
}

/** With whom documents will be shared: the whole practice, where it does so as one. */
export function getSharingPartnerName(provider: MaybeProvider): string {
  const { organization, practitioner } = provider ?? {};
  const doctor = organization?.documentSharingEnabledForPractice ? undefined : practitioner;
  return (doctor ?? organization)?.name ?? '';
}

/** Whether the provider shares documents with people in the Quadrix model only, and the user is in another. */
export function isConnectionLimitedToQuadrix(
  isConnectable: boolean,
  doctorConnect: DoctorConnect | undefined,
  insurance: BasicInsurance | null | undefined,
): boolean {
  const products = doctorConnect?.ondalinkProductTypes ?? [];
  if (!insurance || !isConnectable || products.length !== 1) return false;
  const isTessan = insurance.insurerId === insurersByName.get('Tessan')?.id;
  // Tessan may not have told the model yet.
  const isInOtherModel = Boolean(insurance.modelId) && insurance.modelId !== InsuranceModelId.quadrix;
  return products[0] === OndalinkProductType.Quadrix && (!isTessan || isInOtherModel);
}

export const isMedicalMessageActive = ({ organization }: HealthProvider): boolean =>
  Boolean(organization.medicalMessageActive);
