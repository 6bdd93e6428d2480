import type { HealthProvider, Organization, Practitioner } from '@vylo/doctors/public/health-provider';

type Details = Partial<Omit<HealthProvider, 'organization' | 'practitioner'>> & {
  organization?: Partial<Organization>;
};

/** A practice, with what matters to the test. */
export const practice = (id: string, { organization, ...details }: Details = {}): HealthProvider => ({
  id,
  type: 'ZR_ORGANIZATION',
  organization: { id, name: `Praxis ${id}`, ...organization },
  ...details,
});

/** A doctor at the practice "see". */
export const doctor = (
  id: string,
  { organization, practitioner, ...details }: Details & { practitioner?: Partial<Practitioner> } = {},
): HealthProvider => ({
  id,
  type: 'ZR_PRACTITIONER',
  practitioner: { name: `Dr. ${id}`, specialtyCodes: [], ...practitioner },
  organization: { id: 'see', name: 'Praxis see', ...organization },
  ...details,
});
