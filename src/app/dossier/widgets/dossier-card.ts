import { DateFormat } from '@vylo/core/dates/date-format';
import { formatDate } from '@vylo/core/dates/relative-date-utils';
import { formatPatientSubtitle } from '@vylo/core/texts/patient-subtitle';
import { fillPlaceholders } from '@vylo/core/texts/string-utils';
import { textAt } from '@vylo/core/texts/texts';
import type { Translations } from '@vylo/core/texts/translations';
import { getFullName } from '@vylo/identity/public/person-names';
import { type Person, nameUnlessUser } from '@vylo/profile/public/somebody-else';
import type { StatusLabel } from '@vylo/ui/buttons/status-label.component';
import type { IconName } from '@vylo/ui/icon/icon.component';
import type { DocumentItem, DossierItem, DossierItemOf } from '../public/dossier-item';
import type { DossierItemType } from '../public/dossier-item-type';
import { formatFileSizeInMb, writeMb } from '../public/file-size';

/** What an entry of the dossier shows of itself, wherever it is listed. */
export interface DossierCard {
  icon: IconName;
  title: string;
  subtitle?: string;
  /** When it takes place or was made. */
  info?: string;
  status?: StatusLabel;
  /** Only for files. */
  size?: string;
}

export function toDossierCard(item: DossierItem, texts: Translations, user: Person = {}): DossierCard {
  const describe = cards[item.type] as (item: DossierItem, texts: Translations) => Description;
  const { title = '', subtitle, patient = {}, ...card } = describe(item, texts);
  return { ...card, title, subtitle: joined(subtitle, nameUnlessUser(patient, user)) };
}

const joined = (...parts: (string | false | null | undefined)[]) =>
  parts.filter(Boolean).join(', ') || undefined;

const DATE_AND_TIME = 'dd.MM.yyyy | HH:mm';

const formatDay = (day: string | undefined) => day && formatDate(day, DateFormat.DISPLAY);
const formatMoment = (date: string | undefined) => date && formatDate(date, DATE_AND_TIME);
const formatRange = (start: string | undefined, end: string | undefined) =>
  [formatMoment(start), end && formatDate(end, DateFormat.TIME)].filter(Boolean).join(' - ');

const patientSubtitle = (
  {
    patientName,
    gender,
    birthDate,
  }: { patientName?: string; gender?: string | null; birthDate?: string | null },
  service: string,
) => formatPatientSubtitle(patientName, gender, birthDate, `${service},`, service);

const document =
  (icon: IconName) =>
  ({ name, doctor, issued, size }: Partial<DocumentItem>, texts: Translations) => ({
    icon,
    title: name,
    subtitle: doctor,
    info: formatDay(issued),
    size: fillPlaceholders(texts.medicalMessage.attachment.sizeInMB, {
      sizeInMB: writeMb(formatFileSizeInMb(size), texts),
    }),
  });

interface Description extends Omit<DossierCard, 'title'> {
  title: string | undefined;
  /** Follows the subtitle when it is somebody else than the user. */
  patient?: Person;
}

const patientOf = (
  person: { firstName?: string; lastName?: string; birthdate?: string; dateOfBirth?: string } | undefined,
): Person => ({
  name: getFullName(person?.firstName, person?.lastName),
  birthDate: person?.birthdate ?? person?.dateOfBirth,
});

/** Sources leave things out, and one entry must not lock all others. */
type Cards = {
  readonly [Type in DossierItemType]: (
    item: Partial<DossierItemOf<Type>>,
    texts: Translations,
  ) => Description;
};

const cards: Cards = {
  ASSESSMENT: ({ symptomName, createDate, extensions, ...patient }, { services, symptomchecker }) => ({
    icon: extensions?.timeFrameStatus === 'booked' ? 'vylo-essential-guide-timewindow' : 'vylo-dossier-guide',
    // In an emergency nobody was asked for a symptom.
    title: symptomName || symptomchecker.result.recommendationTexts.title.emergency,
    subtitle: patientSubtitle(patient, services.SYMPTOM_CHECKER.title),
    info: formatDay(createDate),
  }),
  PREVENTION_ASSESSMENT: ({ createDate, ...patient }, { prevention }) => ({
    icon: 'vylo-dossier-guide',
    title: prevention.result.assessment,
    subtitle: patientSubtitle(patient, prevention.result.unspecific.title),
    info: formatDay(createDate),
  }),
  UPLOADED_MEDICAL_DOCUMENT: document('vylo-dossier-my-document'),
  RECEIVED_MEDICAL_DOCUMENT: document('vylo-dossier-medical-sp'),
  STRUCTURED_DOCUMENT: document('vylo-dossier-my-document'),
  PRESCRIPTION: ({ medications, issueDateTime, patient }, { wallet }) => ({
    icon: 'vylo-dossier-medical-sp',
    title: medications?.[0]?.name,
    subtitle: wallet.appointments.telemedicine,
    patient,
    info: formatDay(issueDateTime),
  }),
  MEDICAL_MESSAGE: ({ subject, direction, doctorName, dateTime }, { medicalMessage, services }) => {
    const { receivedFrom, received, sentTo, sent } = medicalMessage;
    const [withName, alone] = direction === 'RECEIVED' ? [receivedFrom, received] : [sentTo, sent];
    return {
      icon: 'vylo-dossier-medical-sp',
      title: subject?.trim() ? subject : services.MEDICAL_MESSAGES.title,
      subtitle: doctorName ? `${withName} ${doctorName}` : alone,
      info: formatMoment(dateTime),
    };
  },
  EDUCATION: (_, { dossier }) => ({
    icon: 'vylo-dossier-my-document',
    title: dossier.education.title,
    subtitle: dossier.education.subtitle,
  }),
  MEDICO_SEARCH_DOCTOR_APPOINTMENT: ({ treatment, doctorAddress, startTime, bookingStatus }, { doctor }) => {
    const { REJECTED, PENDING } = doctor.appointment.bookingStatus;
    const labels: Partial<Record<string, StatusLabel>> = {
      REJECTED: { text: REJECTED, color: '-red' },
      PENDING: { text: PENDING, color: '-orange' },
    };
    return {
      icon: 'vylo-dossier-appointment',
      title: treatment,
      subtitle: doctorAddress?.name,
      info: formatMoment(startTime),
      status: labels[bookingStatus ?? ''],
    };
  },
  GOSCHEDULE_SEARCH_DOCTOR_APPOINTMENT: ({ treatmentName, doctorAddress, startDateTime, ...person }) => ({
    icon: 'vylo-dossier-appointment',
    title: treatmentName,
    subtitle: doctorAddress?.name,
    patient: patientOf(person),
    info: formatMoment(startDateTime),
  }),
  GENERIC_APPOINTMENT: ({ serviceType, video, remote, name, patient, dateTime }, { genericAppointment }) => {
    const { videoConsultation, phoneConsultation } = genericAppointment;
    return {
      icon: 'vylo-dossier-appointment',
      title: serviceType,
      subtitle: joined(video ? videoConsultation : remote && phoneConsultation, name),
      patient: patientOf(patient),
      info: formatMoment(dateTime),
    };
  },
  PHARMACY_APPOINTMENT: ({ service, address, startDateTime, endDateTime }, { pharmacy }) => ({
    icon: 'vylo-dossier-appointment',
    title: textAt(pharmacy.services, `${service}.title`),
    subtitle: address?.name,
    info: formatRange(startDateTime, endDateTime),
  }),
  TELEMEDICINE_APPOINTMENT: (
    { assistanceCaseType, assistanceCaseThirdPerson, estimatedTimeFrameStart, estimatedTimeFrameEnd },
    { wallet, vaccination },
  ) => ({
    icon: 'vylo-dossier-appointment',
    title:
      assistanceCaseType === 'VACCINATION_CONSULTATION'
        ? vaccination.consultation.title
        : wallet.appointments.telemedicine,
    patient: patientOf(assistanceCaseThirdPerson),
    info: formatRange(estimatedTimeFrameStart, estimatedTimeFrameEnd),
  }),
};
