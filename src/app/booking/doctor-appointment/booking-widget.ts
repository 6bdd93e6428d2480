import { tz } from '@date-fns/tz';
import { SWISS_TIME_ZONE } from '@vylo/core/dates/read-date';
import { environment } from '@vylo/core/settings/environment';
import type { Language } from '@vylo/core/texts/language';
import type { Translations } from '@vylo/core/texts/translations';
import type { HealthProvider } from '@vylo/doctors/public/health-provider';
import type { UserProfile } from '@vylo/profile/public/user-profile';
import { parse } from 'date-fns/parse';
import type { NewMedicosearchBooking } from '../public/medicosearch-booking';

export const BookingWidgetErrorCode = {
  VALIDATION: 'VALIDATION',
  SLOT_GONE: 'SLOT_GONE',
  UNAUTHORIZED: 'UNAUTHORIZED',
} as const;
export type BookingWidgetErrorCode = (typeof BookingWidgetErrorCode)[keyof typeof BookingWidgetErrorCode];

/** What the widget begins with. */
export interface MedicosearchWidgetParams {
  wrapper: string;
  app: string;
  token: string;
  lang: Language;
  filters: { relation: { obtainablePermanentIds: string | undefined } };
  bookingInfo: {
    contact: {
      firstName: string | null | undefined;
      lastName: string | null | undefined;
      gender: 'MALE' | 'FEMALE' | 'OTHER';
      birthdate?: { day: string; month: string; year: string };
      email: string | undefined;
      address: Record<'country' | 'city' | 'zip' | 'street' | 'phoneNumber', string | null | undefined>;
    };
    externalTag: string | undefined;
  };
}

export interface BookingWidgetError {
  attributes?: { code?: BookingWidgetErrorCode };
}

export interface BookingWidgetResult {
  /** Begins as the clock in Switzerland shows it, such as "31.03.2025 09:30". */
  bookings: { id: string; startDate: string; treatment: { name: string } }[];
}

/** What the app's page and the page in the frame say to each other. */
export type BookingWidgetMessage =
  | { cmd: 'openWidget'; params: MedicosearchWidgetParams }
  | { cmd: 'onWidgetOpened' }
  | { cmd: 'onBookingError'; params: BookingWidgetError }
  | { cmd: 'onBookingDone'; params: BookingWidgetResult };

export function createWidgetParams(profile: UserProfile, doctor: HealthProvider): MedicosearchWidgetParams {
  const { applicationId, tokenPrefix } = environment.medicoSearch;
  const { practicePermanentId, doctorPermanentId } =
    doctor.extensions?.appointmentBooking?.medicosearch ?? {};
  const [year, month, day] = profile.birthdate?.split('-') ?? [];
  return {
    wrapper: '#medicosearch-widget',
    app: applicationId,
    token: `${tokenPrefix}${practicePermanentId ?? ''}`,
    lang: profile.language,
    filters: { relation: { obtainablePermanentIds: doctorPermanentId ?? undefined } },
    bookingInfo: {
      contact: {
        firstName: profile.firstName,
        lastName: profile.lastName,
        gender: profile.gender === 'm' ? 'MALE' : profile.gender === 'f' ? 'FEMALE' : 'OTHER',
        birthdate: day && month && year ? { day, month, year } : undefined,
        email: profile.email,
        address: {
          country: 'ch',
          city: profile.city,
          zip: profile.zipCode,
          street: profile.street,
          phoneNumber: profile.phoneNumber,
        },
      },
      externalTag: profile.userId,
    },
  };
}

/** What the user can do about it. */
export function getBookingErrorText({ attributes }: BookingWidgetError, texts: Translations): string {
  const { slotGone, bookingFailedCheckDetails, bookingFailedContactSupport } = texts.common.appointments;
  switch (attributes?.code) {
    case BookingWidgetErrorCode.SLOT_GONE:
      return slotGone;
    case BookingWidgetErrorCode.VALIDATION:
      return bookingFailedCheckDetails;
    default:
      return bookingFailedContactSupport;
  }
}

/** What our backend keeps of a booking. */
export const toMedicosearchBookings = (
  { bookings }: BookingWidgetResult,
  { id: doctorId, practitioner, organization: { phone, address } }: HealthProvider,
): NewMedicosearchBooking[] =>
  bookings.map(({ id, startDate, treatment }) => ({
    bookingId: id,
    startTime: toInstant(startDate),
    treatment: treatment.name,
    doctorId,
    doctorPhone: phone ?? null,
    doctorAddress: {
      name: practitioner?.name ?? '',
      street: address?.street ?? '',
      zipCode: address?.postalCode ?? '',
      city: address?.city ?? '',
    },
    bookingStatus: null,
  }));

const toInstant = (startDate: string): string =>
  new Date(
    parse(startDate, 'dd.MM.yyyy HH:mm', new Date(), { in: tz(SWISS_TIME_ZONE) }).getTime(),
  ).toISOString();
