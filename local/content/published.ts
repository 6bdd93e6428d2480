/**
 * What editors may change at any time, and `/control` with them: whether the app may run, which terms hold,
 * and which features are on.
 */
const atStart = () => ({
  disabled: false,
  minVersion: '1.0.0',
  infoVersion: '1.0.0',
  terms: ['2026-01-01'],
  featureToggle: { myVaccinesUploadToggle: true, goScheduleAppointmentOnGab: true },
});

export const published = atStart();

export const currentTerms = () => published.terms.toSorted().at(-1);
export const resetPublished = () => Object.assign(published, atStart());
