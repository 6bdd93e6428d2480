import { type Flow, type FlowStep, type StepContent, StepType } from '../public/flow';

/** The end of a step's address. It tells its page. */
export const stepPaths: Readonly<Record<keyof StepContent, string>> = {
  RADIO_SELECT: 'list-select',
  LOCATION_SELECT: 'location-select',
  DATETIME_SELECT: 'timeslot-select',
  CALENDAR_SELECT: 'calendar-select',
  BUTTON_SELECT: 'button-select',
  SUMMARY: 'summary',
  SUCCESS: 'success',
  FAILURE: 'failure',
  INFO_PAGE: 'info',
};

/** The page on which a flow goes on. */
export const pathOf = ({ flowEntityId, step }: Flow): string[] => [
  '/flow-engine',
  flowEntityId,
  step.stepId,
  stepPaths[step.stepType],
];

/** Newer servers may ask what this app cannot show. */
export function refuseUnknownStep({ step: { stepType } }: Flow): void {
  if (!Object.hasOwn(stepPaths, stepType)) throw new Error(`No page found for step type ${stepType}`);
}

/** After it nothing of the flow can be answered any more. */
export const isLastStep = (step: FlowStep): step is FlowStep<'SUCCESS' | 'FAILURE'> =>
  step.stepType === StepType.SUCCESS || step.stepType === StepType.FAILURE;

/** The slot was taken meanwhile: the backend offers others in place of going on. */
export function isSlotGone(answered: { stepId: string; stepType: StepType }, { step }: Flow): boolean {
  const isAboutSlots =
    step.stepType === StepType.DATETIME_SELECT || step.stepType === StepType.CALENDAR_SELECT;
  return isAboutSlots && (answered.stepId === step.stepId || answered.stepType === StepType.SUMMARY);
}
