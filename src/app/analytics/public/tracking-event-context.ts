import type { TrackingBusinessObject } from '@vylo/core/tracking/ui-event-tracking';

/** Who, where and what: goes with every event. Absent fields are left out when it is sent. */
export interface TrackingEventContext {
  app: {
    version: string;
    environment: string;
  };
  identity: {
    user_id?: string;
    airship_user_id?: string;
    user_birth_year?: string;
    gender?: string | null;
    user_language?: string;
    tracking_group_id?: number;
    is_biometrics_active: boolean;
    is_email_confirmed: boolean;
    is_logged_in: boolean;
    is_registered: boolean;
  };
  insurance: {
    insurer_id?: string | null;
    model_id?: string | null;
    product_id?: string | null;
    last_loaded_at?: string | null;
    is_card_valid: boolean;
    is_loaded: boolean;
    has_data_sharing_consent: boolean;
  };
  feature: { service_name: string };
  business_objects?: readonly TrackingBusinessObject[];
}
