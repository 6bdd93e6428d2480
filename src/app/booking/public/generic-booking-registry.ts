import { FlowType } from './flow';
import type { GenericBookingType } from './generic-booking-type';

export interface GenericBookingConfig {
  /** Names the type in addresses. */
  url: string;
  /** Who runs the booking service. */
  providedBy: string;
  createFlow: FlowType;
  /** null: such appointments can't be moved. */
  updateFlow: FlowType | null;
}

export const GenericBookingRegistry: Readonly<Record<GenericBookingType, GenericBookingConfig>> = {
  ONEDOC_DOCTOR: {
    url: 'onedoc_doctor',
    providedBy: 'OneDoc',
    createFlow: FlowType.ONEDOC_DOCTOR_CREATE,
    updateFlow: FlowType.ONEDOC_DOCTOR_UPDATE,
  },
  ONEDOC_PHARMACY: {
    url: 'onedoc_pharmacy',
    providedBy: 'OneDoc',
    createFlow: FlowType.ONEDOC_PHARMACY_CREATE,
    updateFlow: FlowType.ONEDOC_PHARMACY_UPDATE,
  },
  GOSCHEDULE_DOCTOR: {
    url: 'goschedule_doctor',
    providedBy: 'Virazede',
    createFlow: FlowType.GOSCHEDULE_DOCTOR_CREATE,
    updateFlow: null,
  },
};

/** Newer servers may know more types. */
export const getGenericBookingConfig = (type: string | null | undefined): GenericBookingConfig | undefined =>
  new Map<string, GenericBookingConfig>(Object.entries(GenericBookingRegistry)).get(type ?? '');

export const getGenericBookingConfigByUrl = (url: string | null): GenericBookingConfig | undefined =>
  Object.values(GenericBookingRegistry).find((config) => config.url === url);

export function getFlowTypesByKind(): { create: FlowType[]; update: FlowType[] } {
  const configs = Object.values(GenericBookingRegistry);
  return {
    create: configs.map(({ createFlow }) => createFlow),
    update: configs.flatMap(({ updateFlow }) => updateFlow ?? []),
  };
}
