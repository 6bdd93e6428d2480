import type { TrackingBusinessObject } from '@vylo/core/tracking/ui-event-tracking';
import { textAt } from '@vylo/core/texts/texts';
import type { Translations } from '@vylo/core/texts/translations';
import type { Spotlight, SpotlightPayload, SpotlightSide } from '../../public/layout-config';
import { SpotlightColor, SpotlightType } from '../../public/spotlight-type';
import { pharmacyServiceIcon } from '@vylo/pharmacy/public/pharmacy-service-icon';
import type { IconName } from '@vylo/ui/icon/icon.component';

export type SideName = 'front' | 'back';

/** What one face of a spotlight shows: what the server wrote for it, or what the app makes of a reminder. */
export interface SpotlightCard extends SpotlightSide {
  isHideable: boolean;
  appointment?: Appointment;
  trackingObject?: TrackingBusinessObject;
}

export interface Appointment {
  icon: IconName;
  startDateTime: string;
  endDateTime?: string;
  /** Above the date. */
  dateLabel?: string;
  /** With whom and for whom, or about what. */
  detail?: string;
}

type Reminder = Omit<SpotlightCard, 'type' | 'isHideable'>;
type ToReminder = (payload: SpotlightPayload, texts: Translations) => Reminder;

const doctorAppointment =
  (route: string): ToReminder =>
  ({ appointmentId = '', treatment, doctorName, patientName, startDateTime = '' }, texts) => ({
    cardText: treatment,
    linkText: texts.app.spotlights.actions.appointment,
    routerLink: `${route}/${appointmentId}`,
    appointment: {
      icon: 'vylo-dossier-appointment-s',
      startDateTime,
      detail: [doctorName, patientName].filter(Boolean).join(', '),
    },
    trackingObject: { entity_id: appointmentId, entity_type: 'doctor_appointment' },
  });

const reminders: Readonly<Partial<Record<string, ToReminder>>> = {
  [SpotlightType.DOCTOR_APPOINTMENT_REMINDER]: doctorAppointment('/doctor/appointment/detail'),
  [SpotlightType.DOCTOR_APPOINTMENT_GOSCHEDULE_REMINDER]: doctorAppointment(
    '/doctor/appointment-goschedule/detail',
  ),
  [SpotlightType.GENERIC_APPOINTMENT_REMINDER]: doctorAppointment('/generic-appointment/detail'),

  [SpotlightType.PHARMACY_APPOINTMENT_REMINDER]: (
    { appointmentId = '', service, pharmacy, startDateTime = '' },
    texts,
  ) => ({
    cardText: service
      ? textAt(texts.pharmacy.services, `${service}.title`)
      : texts.vaccination.common.fluVaccination,
    linkText: texts.app.spotlights.actions.appointment,
    routerLink: `/pharmacy-appointment/appointment/${appointmentId}`,
    appointment: { icon: pharmacyServiceIcon(service), startDateTime, detail: pharmacy },
    trackingObject: { entity_id: appointmentId, entity_type: 'pharmacy_appointment' },
  }),

  [SpotlightType.TELMED_REMINDER]: (
    {
      assistanceCaseId = '',
      assistanceCaseType,
      patientName,
      estimatedTimeframeStart = '',
      estimatedTimeframeEnd,
    },
    texts,
  ) => ({
    cardText:
      assistanceCaseType === 'VACCINATION_CONSULTATION'
        ? texts.vaccination.consultation.title
        : texts.wallet.appointments.telemedicine,
    linkText: texts.app.spotlights.actions.appointment,
    routerLink: `/telemedicine/view/${assistanceCaseId}`,
    appointment: {
      icon: 'vylo-feature-telemedicine-s',
      startDateTime: estimatedTimeframeStart,
      endDateTime: estimatedTimeframeEnd,
      detail: patientName,
    },
    trackingObject: { entity_id: assistanceCaseId, entity_type: 'telemedicine_appointment' },
  }),

  [SpotlightType.TIME_FRAME_REMINDER]: ({ assessmentId = '', bookUntil = '', symptomName }, texts) => {
    const { title, timeLeft, linkText } = texts.tessanTimeFrame.spotlight;
    return {
      cardText: title,
      linkText,
      routerLink: `/tessan-time-frame/referral-select-referral/${assessmentId}`,
      appointment: {
        icon: 'vylo-essential-guide-timewindow',
        startDateTime: bookUntil,
        dateLabel: timeLeft,
        detail: symptomName,
      },
      trackingObject: { entity_id: assessmentId, entity_type: 'timeframe_appointment' },
    };
  },

  [SpotlightType.ASSESSMENT_REMINDER]: () => ({
    cardText: 'Assessment Reminder Card: you have answered questions about your health.',
    routerLink: undefined,
    externalLink: undefined,
  }),
};

type EditorialPart = 'imageUrl' | 'cardText' | 'testifierText' | 'linkText';

/** Editors may fill in everything; each kind of card shows these. */
const editorialParts: Readonly<Partial<Record<string, readonly EditorialPart[]>>> = {
  [SpotlightType.TEXT]: ['cardText', 'linkText'],
  [SpotlightType.TESTIMONIAL]: ['cardText', 'testifierText'],
  [SpotlightType.IMAGE]: ['imageUrl', 'linkText'],
  [SpotlightType.IMAGE_TEXT]: ['imageUrl', 'cardText', 'linkText'],
  [SpotlightType.IMAGE_SQUARE]: ['imageUrl', 'linkText'],
};

function withoutUnshownParts(face: SpotlightSide): SpotlightSide {
  const { type, color, iconColor, routerLink, externalLink } = face;
  const parts = (editorialParts[type] ?? []).map((part) => [part, face[part]] as const);
  return { type, color, iconColor, routerLink, externalLink, ...Object.fromEntries(parts) };
}

const appTour = ({
  text,
  linkText,
  linkURL,
}: Translations['appTour']['spotlight']): Partial<SpotlightSide> => ({
  color: SpotlightColor.WHITE,
  imageUrl: '/assets/img/apptour/app-tour-spotlight.png',
  cardText: text,
  linkText,
  routerLink: linkURL,
});

/** Classes of the colours that the server chose for a face, and for the icons on it. */
export const designOf = ({ color }: SpotlightSide) => (color ? `-${color.toLowerCase()}-design` : '');
export const iconColorOf = ({ iconColor }: SpotlightSide) => (iconColor ? `-${iconColor.toLowerCase()}` : '');

export const getSelectedSpotlightSide = (
  { frontside, backside }: Spotlight,
  side: SideName,
): SpotlightSide => (side === 'back' && backside ? backside : frontside);

export function toSpotlightCard(spotlight: Spotlight, side: SideName, texts: Translations): SpotlightCard {
  const { id, hideable, payload = {} } = spotlight;
  const face = withoutUnshownParts(getSelectedSpotlightSide(spotlight, side));
  const reminder = reminders[face.type]?.(payload, texts);
  if (reminder) return { ...face, ...reminder, isHideable: false };
  if (face.type === SpotlightType.APP_TOUR_REMINDER) {
    return { ...face, ...appTour(texts.appTour.spotlight), isHideable: hideable };
  }
  return { ...face, isHideable: hideable, trackingObject: { entity_id: id, entity_type: 'spotlight' } };
}
