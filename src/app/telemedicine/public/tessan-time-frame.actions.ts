import { createActionGroup, emptyProps, props } from '@ngrx/store';
import type { Failure } from '@vylo/core/request/failure';
import type { HealthProvider } from '@vylo/doctors/public/health-provider';
import type { TimeFrame } from './time-frame';

interface OneAssessment {
  assessmentId: string;
}
interface NotCreated extends OneAssessment {
  reason: Failure;
}
interface Created {
  timeframe: TimeFrame;
}

export const TessanTimeFrameActions = {
  ...createActionGroup({
    source: 'Tessan Time Frame',
    events: {
      'Referral Select Referral Page Entered': props<OneAssessment>(),
      'Emergency Select Date Page Entered': props<OneAssessment>(),
      /** yyyy-MM-dd */
      'Select Start Date Clicked': props<{ date: string }>(),
      'Create Referral Time Frame': props<{ doctor: HealthProvider }>(),
      'Create Emergency Time Frame': emptyProps(),
      'Back To Assessment Clicked': emptyProps(),
      'Call Kuravo Clicked': emptyProps(),
    },
  }),
  ...createActionGroup({
    source: 'Tessan Time Frame API',
    events: {
      'Create Referral Time Frame Succeeded': props<Created>(),
      'Create Referral Time Frame Failed': props<NotCreated>(),
      'Create Emergency Time Frame Succeeded': props<Created>(),
      'Create Emergency Time Frame Failed': props<NotCreated>(),
    },
  }),
};
