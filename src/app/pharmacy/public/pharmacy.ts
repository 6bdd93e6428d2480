import type { HealthServiceType } from '@vylo/booking/public/health-service-type';
import type { Page } from '@vylo/core/request/page';

/** Every week. A day may have several, in any order. */
export interface OpeningHoursInterval {
  /** "MONDAY" to "SUNDAY" */
  daysOfWeek: string[];
  /** HH:mm:ss, Swiss time. Closing at 00:00:00 means at the end of the day. */
  openingTime: string;
  closingTime: string;
}

export interface BookableService {
  service: HealthServiceType;
  /** There are free slots soon. */
  hasAvailabilityWithinLimit: boolean;
}

export interface Pharmacy {
  id: string;
  name: string;
  address?: { street?: string; postalCode?: string; city?: string };
  telephone?: string;
  email?: string;
  location?: { latitude: number; longitude: number };
  /** Absent: nobody knows them. */
  hoursOfOperation?: OpeningHoursInterval[];
  services?: HealthServiceType[];
  onlineBookable?: boolean;
  onlineBookableServices?: HealthServiceType[];
  /** Only one pharmacy by itself tells them. */
  bookableServices?: BookableService[];
  /** Names it at the booking service. */
  oneDocId?: string;
  favorite?: boolean;
  privacyPolicyUrl?: string;
}

export interface PharmacySearchResponse {
  content: Pharmacy[];
  page: Page;
  /** The backend does not give away more than so many. */
  metadata: { omittedResults: number; totalIncludingOmitted: number };
}
