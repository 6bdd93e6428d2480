import { createAction, createActionGroup, emptyProps, props } from '@ngrx/store';
import { withReason } from '@vylo/core/request/gone';
import type { Failure } from '@vylo/core/request/failure';
import type { HealthProvider } from './health-provider';
import type {
  MedicalMessageDetail,
  MedicalMessageDraft,
  MedicalMessageRequest,
  ReceivedAttachment,
} from './medical-message';

/** Messages between the user and practices. Every `providerId` is that of the practice, never a doctor's own. */
export const MedicalMessageActions = {
  activateMedicalMessageClicked: createAction(
    '[Medical Message] Activate Medical Clicked',
    props<{ providerId: string }>(),
  ),
  activateMedicalMessageSucceeded: createAction(
    '[Medical Message API] Activate Medical Succeeded',
    props<{ providerId: string }>(),
  ),
  activateMedicalMessageFailed: createAction(
    '[Medical Message API] Activate Medical Failed',
    props<{ providerId: string }>(),
  ),
  ...createActionGroup({
    source: 'Medical Message',
    events: {
      'Start Medical Message Page Entered': emptyProps(),
      'Medical Message Button Clicked': props<{ providerId: string }>(),
      'Provider For Activation Selected': props<{ provider: HealthProvider; originCompose: boolean }>(),
      'Activate Medical Message Back Button Clicked': emptyProps(),
      'Medical Message Written': props<{ id: number | undefined; draft: MedicalMessageDraft | null }>(),
      'Send Medical Message Clicked': props<{ medicalMessage: MedicalMessageRequest }>(),
      'Medical Message Detail Page Entered': props<{ messageId: string }>(),
      'Load Medical Message Detail Retry Clicked': props<{ messageId: string }>(),
      'Open Attachment Clicked': props<{ attachment: ReceivedAttachment }>(),
    },
  }),
  ...createActionGroup({
    source: 'Medical Message API',
    events: {
      'Load Provider Failed': withReason,
      'Send Medical Message Succeeded': props<{ providerId: string }>(),
      'Send Medical Message Failed': props<{ providerId: string; reason: Failure }>(),
      'Load Medical Message Detail Succeeded': props<{ medicalMessage: MedicalMessageDetail }>(),
      'Load Medical Message Detail Failed': withReason,
    },
  }),
};
