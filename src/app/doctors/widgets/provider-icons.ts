import { fillPlaceholders } from '@vylo/core/texts/string-utils';
import type { Translations } from '@vylo/core/texts/translations';
import { isGatekeeperDoctor } from '@vylo/profile/public/insurance-product-rules';
import type { BasicInsurance } from '@vylo/profile/public/user-profile';
import type { IconName } from '../../../generated/icon-name';
import type { DoctorOffers } from '../public/doctor-offers';
import type { HealthProvider } from '../public/health-provider';
import {
  isBookingHpdEnabled,
  isConnected,
  isConnectionLimitedToQuadrix,
  isDoctorBookable,
  isDoctorConnectable,
  isMedicalMessageActive,
} from '../public/provider-rules';

/** Something that a provider offers, or is to the user. */
export interface ProviderIcon {
  name: IconName;
  label: string;
  /** dimmed: offered, but not now or not to this user. active: the user has it already. */
  look?: 'dimmed' | 'active';
}

const CONNECTION = 'vylo-essential-doctor-connection';
const MESSAGE = 'vylo-feature-medical-message-s';

export function getProviderIcons(
  provider: HealthProvider,
  offers: DoctorOffers,
  insurance: BasicInsurance | null | undefined,
  texts: Translations,
): ProviderIcon[] {
  const { appointmentsBookable, connectable, medicalMessage } = texts.doctor.search.fields;
  const { detail, connect, gatekeeper } = texts.doctor;
  const isActive = (service: string) => fillPlaceholders(texts.doctor.list.isActive, { service });

  const isBookable = isDoctorBookable(provider);
  const isConnectable = isDoctorConnectable(provider);
  const isLimited = isConnectionLimitedToQuadrix(
    isConnectable,
    provider.extensions?.doctorConnect,
    insurance,
  );
  const hasMessages = offers.documentSharing && offers.medicalMessage;
  const isWritten = isMedicalMessageActive(provider);

  const icons: [boolean, ProviderIcon][] = [
    [Boolean(provider.favorite), { name: 'vylo-essential-favorite', label: texts.doctor.list.favorite }],
    [
      isGatekeeperDoctor(insurance, provider.id),
      {
        name: 'vylo-insurance-product-family-doctor-s',
        label: gatekeeper.loaded.hmoAndHausarzt.title,
      },
    ],
    [
      offers.booking && isBookingHpdEnabled(provider),
      isBookable
        ? { name: 'vylo-essential-calendar', label: appointmentsBookable }
        : { name: 'vylo-essential-calendar', label: detail.bookingNotSupported, look: 'dimmed' },
    ],
    [
      offers.documentSharing && isConnectable,
      isLimited
        ? { name: CONNECTION, label: connect.onlyTessanQuadrix, look: 'dimmed' }
        : { name: CONNECTION, label: connectable },
    ],
    [
      offers.documentSharing && isConnected(provider),
      { name: CONNECTION, label: isActive(connectable), look: 'active' },
    ],
    [
      hasMessages && Boolean(provider.organization.medicalMessageEnabled) && !isWritten,
      { name: MESSAGE, label: medicalMessage },
    ],
    [hasMessages && isWritten, { name: MESSAGE, label: isActive(medicalMessage), look: 'active' }],
  ];
  return icons.filter(([isShown]) => isShown).map(([, icon]) => icon);
}
