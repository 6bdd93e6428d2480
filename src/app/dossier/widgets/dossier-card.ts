import { DateFormat } from '@vylo/core/dates/date-format';
import { formatDate, showTimeZoneWarning } from '@vylo/core/dates/relative-date-utils';
import { fillPlaceholders } from '@vylo/core/texts/string-utils';
import type { Translations } from '@vylo/core/texts/translations';
import type { Person } from '@vylo/profile/public/person';
import type { StatusLabel } from '@vylo/ui/buttons/status-label.component';
import type { IconName } from '@vylo/ui/icon/icon.component';
import type { DocumentItem, DossierItem, DossierItemOf } from '../public/dossier-item';
import { type DossierItemName, nameDossierItem } from '../public/dossier-item-name';
import type { DossierItemType } from '../public/dossier-item-type';
import { formatFileSizeInMb, writeMb } from '../public/file-size';

/** What an entry of the dossier shows of itself, wherever it is listed. */
export interface DossierCard extends DossierItemName {
  icon: IconName;
  /** When it takes place or was made. */
  info?: string;
  status?: StatusLabel;
  /** Only for files. */
  size?: string;
}

export function toDossierCard(item: DossierItem, texts: Translations, user?: Person): DossierCard {
  const describe = looks[item.type] as (item: DossierItem, texts: Translations) => Looks;
  return { ...nameDossierItem(item, texts, user), ...describe(item, texts) };
}

type Looks = Omit<DossierCard, keyof DossierItemName>;

/** Sources leave things out, and one entry must not lock all others. */
type LooksOfKinds = {
  readonly [Type in DossierItemType]: (item: Partial<DossierItemOf<Type>>, texts: Translations) => Looks;
};

const DATE_AND_TIME = 'dd.MM.yyyy | HH:mm';

const formatDay = (day: string | undefined) => day && formatDate(day, DateFormat.DISPLAY);

/** Abroad the user's clock shows another hour. */
function formatMoment(start: string | undefined, { common }: Translations, end?: string): string {
  const time = [start && formatDate(start, DATE_AND_TIME), end && formatDate(end, DateFormat.TIME)];
  const written = time.filter(Boolean).join(' - ');
  return written && showTimeZoneWarning() ? `${written} (${common.appointments.swissTime})` : written;
}

const document =
  (icon: IconName) =>
  ({ issued, size }: Partial<DocumentItem>, texts: Translations): Looks => ({
    icon,
    info: formatDay(issued),
    size: fillPlaceholders(texts.medicalMessage.attachment.sizeInMB, {
      sizeInMB: writeMb(formatFileSizeInMb(size), texts),
    }),
  });

const looks: LooksOfKinds = {
  ASSESSMENT: ({ createDate, extensions }) => ({
    icon: extensions?.timeFrameStatus === 'booked' ? 'vylo-essential-guide-timewindow' : 'vylo-dossier-guide',
    info: formatDay(createDate),
  }),
  PREVENTION_ASSESSMENT: ({ createDate }) => ({ icon: 'vylo-dossier-guide', info: formatDay(createDate) }),
  UPLOADED_MEDICAL_DOCUMENT: document('vylo-dossier-my-document'),
  RECEIVED_MEDICAL_DOCUMENT: document('vylo-dossier-medical-sp'),
  STRUCTURED_DOCUMENT: document('vylo-dossier-my-document'),
  PRESCRIPTION: ({ issueDateTime }) => ({ icon: 'vylo-dossier-medical-sp', info: formatDay(issueDateTime) }),
  MEDICAL_MESSAGE: ({ dateTime }, texts) => ({
    icon: 'vylo-dossier-medical-sp',
    info: formatMoment(dateTime, texts),
  }),
  EDUCATION: () => ({ icon: 'vylo-dossier-my-document' }),
  MEDICO_SEARCH_DOCTOR_APPOINTMENT: ({ startTime, bookingStatus }, texts) => {
    const { REJECTED, PENDING } = texts.doctor.appointment.bookingStatus;
    const labels: Partial<Record<string, StatusLabel>> = {
      REJECTED: { text: REJECTED, color: '-red' },
      PENDING: { text: PENDING, color: '-orange' },
    };
    return {
      icon: 'vylo-dossier-appointment',
      info: formatMoment(startTime, texts),
      status: labels[bookingStatus ?? ''],
    };
  },
  GOSCHEDULE_SEARCH_DOCTOR_APPOINTMENT: ({ startDateTime }, texts) => ({
    icon: 'vylo-dossier-appointment',
    info: formatMoment(startDateTime, texts),
  }),
  GENERIC_APPOINTMENT: ({ dateTime }, texts) => ({
    icon: 'vylo-dossier-appointment',
    info: formatMoment(dateTime, texts),
  }),
  PHARMACY_APPOINTMENT: ({ startDateTime, endDateTime }, texts) => ({
    icon: 'vylo-dossier-appointment',
    info: formatMoment(startDateTime, texts, endDateTime),
  }),
  TELEMEDICINE_APPOINTMENT: ({ estimatedTimeFrameStart, estimatedTimeFrameEnd }, texts) => ({
    icon: 'vylo-dossier-appointment',
    info: formatMoment(estimatedTimeFrameStart, texts, estimatedTimeFrameEnd),
  }),
};
