import { formatPatientSubtitle } from '@vylo/core/texts/patient-subtitle';
import { fillPlaceholders } from '@vylo/core/texts/string-utils';
import { textAt } from '@vylo/core/texts/texts';
import type { Translations } from '@vylo/core/texts/translations';
import { type Person, nameUnlessUser, personOf } from '@vylo/profile/public/person';
import type { DocumentItem, DossierItem, DossierItemOf } from './dossier-item';
import type { DossierItemType } from './dossier-item-type';

/** What an entry is called: the first lines of its card, which the search reads, too. */
export interface DossierItemName {
  title: string;
  subtitle?: string;
}

export function nameDossierItem(item: DossierItem, texts: Translations, user: Person = {}): DossierItemName {
  const describe = names[item.type] as (item: DossierItem, texts: Translations, user: Person) => Name;
  const { title, subtitle, patient } = describe(item, texts, user);
  const below = joined(subtitle, nameUnlessUser(patient ?? {}, user));
  return title ? { title, subtitle: below } : { title: below ?? '' };
}

interface Name {
  title: string | null | undefined;
  subtitle?: string | null;
  /** Follows the subtitle when it is somebody else than the user. */
  patient?: Person | null;
}

/** Sources leave things out, and one entry must not lock all others. */
type Names = {
  readonly [Type in DossierItemType]: (
    item: Partial<DossierItemOf<Type>>,
    texts: Translations,
    user: Person,
  ) => Name;
};

const joined = (...parts: (string | false | null | undefined)[]) =>
  parts.filter(Boolean).join(', ') || undefined;

const patientSubtitle = (
  {
    patientName,
    gender,
    birthDate,
  }: { patientName?: string; gender?: string | null; birthDate?: string | null },
  service: string,
  user: Person,
) =>
  formatPatientSubtitle(
    nameUnlessUser({ name: patientName, birthDate }, user) ?? patientName,
    gender,
    birthDate,
    `${service},`,
    service,
  );

const document = ({ name, doctor, subjectName }: Partial<DocumentItem>): Name => ({
  title: name,
  subtitle: doctor,
  patient: { name: subjectName },
});

/** Two are both named. */
function nameMedicines(names: readonly string[], { dossier }: Translations): string {
  const [first = '', ...others] = names;
  return others.length > 1
    ? fillPlaceholders(dossier.moreMedicines, { first, count: others.length })
    : names.join(' + ');
}

const names: Names = {
  // In an emergency nobody was asked for a symptom.
  ASSESSMENT: ({ symptomName, ...patient }, { services, symptomchecker }, user) => ({
    title: symptomName || symptomchecker.result.recommendationTexts.title.emergency,
    subtitle: patientSubtitle(patient, services.SYMPTOM_CHECKER.title, user),
  }),
  PREVENTION_ASSESSMENT: (patient, { prevention }, user) => ({
    title: prevention.result.assessment,
    subtitle: patientSubtitle(patient, prevention.result.unspecific.title, user),
  }),
  UPLOADED_MEDICAL_DOCUMENT: document,
  RECEIVED_MEDICAL_DOCUMENT: document,
  STRUCTURED_DOCUMENT: document,
  PRESCRIPTION: ({ medications, patient }, texts) => ({
    title: nameMedicines(medications?.map(({ name }) => name) ?? [], texts),
    subtitle: texts.wallet.appointments.telemedicine,
    patient,
  }),
  MEDICAL_MESSAGE: ({ subject, direction, doctorName }, { medicalMessage, services }) => {
    const { receivedFrom, received, sentTo, sent } = medicalMessage;
    const [withName, alone] = direction === 'RECEIVED' ? [receivedFrom, received] : [sentTo, sent];
    return {
      title: subject?.trim() ? subject : services.MEDICAL_MESSAGES.title,
      subtitle: doctorName ? `${withName} ${doctorName}` : alone,
    };
  },
  EDUCATION: (_, { dossier }) => dossier.education,
  MEDICO_SEARCH_DOCTOR_APPOINTMENT: ({ treatment, doctorAddress }) => ({
    title: treatment,
    subtitle: doctorAddress?.name,
  }),
  GOSCHEDULE_SEARCH_DOCTOR_APPOINTMENT: ({ treatmentName, doctorAddress, ...person }) => ({
    title: treatmentName,
    subtitle: doctorAddress?.name,
    patient: personOf(person),
  }),
  GENERIC_APPOINTMENT: ({ serviceType, video, remote, name, patient }, { genericAppointment }) => {
    const { videoConsultation, phoneConsultation } = genericAppointment;
    return {
      title: serviceType,
      subtitle: joined(video ? videoConsultation : remote && phoneConsultation, name),
      patient: personOf(patient),
    };
  },
  PHARMACY_APPOINTMENT: ({ service, address }, { pharmacy }) => ({
    title: textAt(pharmacy.services, `${service}.title`),
    subtitle: address?.name,
  }),
  TELEMEDICINE_APPOINTMENT: ({ assistanceCaseType, assistanceCaseThirdPerson }, { wallet, vaccination }) => ({
    title:
      assistanceCaseType === 'VACCINATION_CONSULTATION'
        ? vaccination.consultation.title
        : wallet.appointments.telemedicine,
    patient: personOf(assistanceCaseThirdPerson),
  }),
};
