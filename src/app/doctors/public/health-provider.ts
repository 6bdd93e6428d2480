export const HealthProviderType = {
  /** A doctor at a practice. */
  ZR_PRACTITIONER: 'ZR_PRACTITIONER',
  ZR_ORGANIZATION: 'ZR_ORGANIZATION',
  UNKNOWN: 'UNKNOWN',
} as const;
export type HealthProviderType = (typeof HealthProviderType)[keyof typeof HealthProviderType];

export interface ProviderAddress {
  street?: string | null;
  postalCode?: string | null;
  city?: string | null;
}

/** A doctor or practice as the backend returns it. */
export interface HealthProvider {
  id: string;
  type: HealthProviderType;
  practitioner?: { name: string; specialtyCodes: string[]; phone?: string | null };
  /** For a doctor: the practice. */
  organization: {
    name: string;
    /** What kind of institution it is. */
    code?: string | null;
    address?: ProviderAddress | null;
    phone?: string | null;
  };
}
