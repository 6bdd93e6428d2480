import { canCancelAppointment } from '@vylo/booking/public/generic-appointment';
import { canCancelGoscheduleAppointment } from '@vylo/booking/public/goschedule-appointment';
import { differenceInHours } from 'date-fns';
import type { DossierItem, DossierItemOf } from '@vylo/dossier/public/dossier-item';
import type { DossierItemType } from '@vylo/dossier/public/dossier-item-type';

/** What the menu of a card offers. */
export const DossierContextMenuAction = {
  INFO: 'info',
  EDIT: 'edit',
  SHARE: 'share',
  LABEL: 'label',
  DELETE: 'delete',
  CANCEL: 'cancel',
  SEND_TO_DOCTOR: 'send-to-doctor',
} as const;
export type DossierContextMenuAction =
  (typeof DossierContextMenuAction)[keyof typeof DossierContextMenuAction];

interface Circumstances {
  /** Doctors take documents. */
  canSendToDoctor: boolean;
  now: Date;
}

type Menus = {
  readonly [Type in DossierItemType]: (
    item: DossierItemOf<Type>,
    circumstances: Circumstances,
  ) => DossierContextMenuAction[];
};

/** In the order in which it is shown. It changes with the clock: ask anew whenever the menu opens. */
export function getDossierItemMenu(
  item: DossierItem,
  { canSendToDoctor, now = new Date() }: Partial<Circumstances> & Pick<Circumstances, 'canSendToDoctor'>,
): DossierContextMenuAction[] {
  const menu = menus[item.type] as (
    item: DossierItem,
    circumstances: Circumstances,
  ) => DossierContextMenuAction[];
  return menu(item, { canSendToDoctor, now });
}

const send = ({ canSendToDoctor }: Circumstances): DossierContextMenuAction[] =>
  canSendToDoctor ? ['send-to-doctor'] : [];

const documentMenu = (_: unknown, circumstances: Circumstances): DossierContextMenuAction[] => [
  'info',
  'edit',
  'label',
  ...send(circumstances),
  'share',
  'delete',
];

const appointmentMenu = (canCancel: boolean, canDelete: boolean): DossierContextMenuAction[] => [
  'info',
  'label',
  ...(canCancel ? (['cancel'] as const) : canDelete ? (['delete'] as const) : []),
];

/** Whole hours; what is left over does not count. */
const isFurtherThan = (hours: number, start: string, now: Date) => differenceInHours(start, now) > hours;
const isAhead = (start: string, now: Date) => new Date(start) > now;

const menus: Menus = {
  UPLOADED_MEDICAL_DOCUMENT: documentMenu,
  RECEIVED_MEDICAL_DOCUMENT: documentMenu,
  STRUCTURED_DOCUMENT: () => ['info', 'edit', 'label', 'share', 'delete'],
  ASSESSMENT: (_, circumstances) => ['info', 'label', ...send(circumstances), 'delete'],
  PREVENTION_ASSESSMENT: () => ['info', 'label', 'delete'],
  MEDICAL_MESSAGE: () => ['info', 'label', 'delete'],
  EDUCATION: () => ['info', 'label', 'delete'],
  PRESCRIPTION: () => ['info', 'label'],
  MEDICO_SEARCH_DOCTOR_APPOINTMENT: ({ bookingStatus, startTime }, { now }) =>
    appointmentMenu(
      bookingStatus === 'ACCEPTED' && isFurtherThan(48, startTime, now),
      !isAhead(startTime, now),
    ),
  GOSCHEDULE_SEARCH_DOCTOR_APPOINTMENT: (item, { now }) =>
    appointmentMenu(canCancelGoscheduleAppointment(item, now), false),
  GENERIC_APPOINTMENT: (item, { now }) => appointmentMenu(canCancelAppointment(item, now), false),
  PHARMACY_APPOINTMENT: ({ status, startDateTime }, { now }) =>
    appointmentMenu(status === 'OPEN' && isFurtherThan(24, startDateTime, now), !isAhead(startDateTime, now)),
  TELEMEDICINE_APPOINTMENT: ({ dateTime }, { now }) =>
    appointmentMenu(isAhead(dateTime, now), !isAhead(dateTime, now)),
};
