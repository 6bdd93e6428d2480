/** What an experiment is decided on. */
export interface ExperimentContext {
  /** 0 to 100; every other number takes part in nothing. */
  trackingGroupId: number | undefined;
  isPreview: boolean;
  hasVavurLoaded: boolean;
  isVavurLoadable: boolean;
}
export type ExperimentDefinition = (context: ExperimentContext) => boolean;

const isInGroups =
  (...ranges: [first: number, last: number][]): ExperimentDefinition =>
  ({ trackingGroupId = -1 }) =>
    ranges.some(([first, last]) => trackingGroupId >= first && trackingGroupId <= last);

const forGuests =
  (definition: ExperimentDefinition): ExperimentDefinition =>
  (context) =>
    context.isPreview && definition(context);

/** Who sees which variant of the app. The bounds belong to the groups. */
export const ExperimentDefinitions = {
  DATA_SHARING_CONSENT: isInGroups([0, 50]),
  DISCOVER_TAB: (context) => !context.isPreview && isInGroups([26, 75])(context),
  REGISTRATION_DURING_SELECT_INSURER: forGuests(isInGroups([0, 32])),
  REGISTRATION_AFTER_SELECT_INSURER: forGuests(isInGroups([33, 65])),
  SERVICE_RECOMMENDATION_AFTER_SELECT_INSURER: isInGroups([66, 100]),
  PREVIEW_USER_CREATE_ACCOUNT_BUTTON: forGuests(isInGroups([0, 7], [33, 39], [66, 72])),
  OPTIONAL_VAVUR_LOAD: (context) =>
    isInGroups([50, 100])(context) && !context.hasVavurLoaded && context.isVavurLoadable,
} satisfies Record<string, ExperimentDefinition>;
