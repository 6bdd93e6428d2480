import type {
  FlowStartData,
  FlowStep,
  FlowSummaryAnswer,
  FlowType,
  OptionAnswer,
  PlainAnswer,
} from '../../src/app/booking/public/flow.ts';
import type { GenericAppointment } from '../../src/app/booking/public/generic-appointment.ts';
import type { HealthServiceType } from '../../src/app/booking/public/health-service-type.ts';

/** What the person has answered so far, by the ids of the steps. */
export interface Answers {
  concern?: PlainAnswer;
  chooseServiceType?: OptionAnswer;
  choosePharmacy?: OptionAnswer;
  chooseSlot?: PlainAnswer;
  summary?: FlowSummaryAnswer;
}
export type StepId = keyof Answers;

export interface RunningFlow {
  id: string;
  type: FlowType;
  start: FlowStartData;
  answers: Answers;
  current: StepId;
  /** The last page, once the flow has come to it. */
  end?: FlowStep<'SUCCESS' | 'FAILURE'>;
}

/** With whom the appointment is, and for what. */
export type Offer = Pick<
  GenericAppointment,
  | 'name'
  | 'address'
  | 'serviceType'
  | 'doctorId'
  | 'video'
  | 'remote'
  | 'providedService'
  | 'pharmacyId'
  | 'appointmentType'
> & { providerId: string };

export const servicesOf = ({ providedService, providedServices }: FlowStartData): HealthServiceType[] =>
  providedServices ?? (providedService ? [providedService] : []);
