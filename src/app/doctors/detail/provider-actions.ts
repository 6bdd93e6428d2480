import type { Action } from '@ngrx/store';
import { GenericAppointmentActions } from '@vylo/booking/public/generic-appointment.actions';
import type { GenericBookingType } from '@vylo/booking/public/generic-booking-type';
import { go } from '@vylo/core/store/core.actions';
import type { Translations } from '@vylo/core/texts/translations';
import type { BasicInsurance } from '@vylo/profile/public/user-profile';
import type { IconName } from '../../../generated/icon-name';
import { DoctorConnectActions } from '../public/doctor-connect.actions';
import type { DoctorOffers } from '../public/doctor-offers';
import { DoctorPageActions } from '../public/doctor-page.actions';
import { DoctorConnectionState, type HealthProvider } from '../public/health-provider';
import {
  getDoctorType,
  getGenericBookingTypes,
  isBookingHpdEnabled,
  isConnected,
  isConnectionLimitedToQuadrix,
  isDoctorBookable,
  isDoctorConnectable,
  isDoctorGoscheduleBookable,
  isDoctorMedicosearchBookable,
  isDocumentSharingEnabled,
  isMedicalMessageActive,
} from '../public/provider-rules';

/** A row: something that the user can do with a doctor or practice. */
export interface ProviderAction {
  icon: IconName;
  label: string;
  note?: string;
  noteIcon?: IconName;
  /** Absent: offered, but not now or not to this user. */
  action?: Action;
}

interface Circumstances {
  offers: DoctorOffers;
  insurance: BasicInsurance | null | undefined;
  /** The backend leads through bookings with goSchedule, too. */
  goScheduleAppointmentOnGab: boolean | undefined;
  texts: Translations;
}

export const getProviderActions = (
  provider: HealthProvider,
  circumstances: Circumstances,
): ProviderAction[] => [
  ...getSharingActions(provider, circumstances),
  ...getMessageActions(provider, circumstances),
  ...getBookingActions(provider, circumstances),
];

function getSharingActions(
  provider: HealthProvider,
  { offers, insurance, texts }: Circumstances,
): ProviderAction[] {
  if (!offers.documentSharing) return [];
  const icon = 'vylo-feature-document-sharing-s';
  const { connect, detail, search } = texts.doctor;

  // A practice goes on offering it to those who are connected already.
  if (isConnected(provider)) {
    return [
      {
        icon,
        label: detail.stopSharing,
        note: connect.states.CONNECTED,
        noteIcon: 'vylo-status-verified',
        action: DoctorConnectActions.disconnectFromDoctorClicked({ doctor: provider }),
      },
    ];
  }
  if (!isDocumentSharingEnabled(provider)) return [];
  const isLimited = isConnectionLimitedToQuadrix(
    isDoctorConnectable(provider),
    provider.extensions?.doctorConnect,
    insurance,
  );
  const label = search.fields.connectable;
  if (isLimited) return [{ icon, label, note: detail.onlyTessanQuadrix, noteIcon: 'vylo-essential-cancel' }];
  const action = go({ path: ['/doctor/list', provider.id, 'connection'] });
  const status = provider.extensions?.doctorConnect?.connection?.status;
  if (status === DoctorConnectionState.PROCESSING) {
    return [{ icon, label, note: connect.states.PROCESSING, noteIcon: 'vylo-status-pending', action }];
  }
  if (status === DoctorConnectionState.REJECTED) {
    return [{ icon, label, note: connect.states.REJECTED, noteIcon: 'vylo-essential-cancel', action }];
  }
  return [{ icon, label, action }];
}

/** Messages go to the practice, also from the page of one of its doctors. */
function getMessageActions(provider: HealthProvider, { offers, texts }: Circumstances): ProviderAction[] {
  const { organization } = provider;
  if (!offers.medicalMessage || !organization.medicalMessageEnabled) return [];
  return [
    {
      icon: 'vylo-feature-medical-message-s',
      label: texts.doctor.search.fields.medicalMessage,
      ...(isMedicalMessageActive(provider) && {
        note: texts.common.messages.active,
        noteIcon: 'vylo-status-verified',
      }),
      action: go({ path: ['/medical-message/activation', organization.id] }),
    },
  ];
}

/** One row for each way to an appointment. */
function getBookingActions(
  provider: HealthProvider,
  { offers, goScheduleAppointmentOnGab, texts }: Circumstances,
): ProviderAction[] {
  if (!offers.booking || getDoctorType(provider) !== 'doctor' || !isBookingHpdEnabled(provider)) return [];
  const row = { icon: 'vylo-dossier-appointment-s', label: texts.common.actions.bookAppointment } as const;
  if (!isDoctorBookable(provider)) {
    return [{ ...row, note: texts.doctor.detail.bookingNotSupported, noteIcon: 'vylo-essential-cancel' }];
  }
  const book = DoctorPageActions.bookAppointmentClicked({ doctor: provider });
  const bookStepByStep = (flowType: GenericBookingType) =>
    GenericAppointmentActions.genericAppointmentClicked({ flowType, id: provider.id });

  const ways: Action[] = [];
  if (isDoctorMedicosearchBookable(provider)) ways.push(book);
  if (isDoctorGoscheduleBookable(provider)) {
    ways.push(goScheduleAppointmentOnGab ? bookStepByStep('GOSCHEDULE_DOCTOR') : book);
  }
  ways.push(...getGenericBookingTypes(provider).map(bookStepByStep));
  return ways.map((action) => ({ ...row, action }));
}
