import { Injectable, inject } from '@angular/core';
import { ToastController } from '@ionic/angular/toast-controller';
import { trackUiEvent } from '@vylo/analytics/public/ui-event-tracking';
import { logger } from '@vylo/core/logger/logger';
import { ToastDuration } from './toast-duration';

/** Short messages at the top of the screen. */
@Injectable({ providedIn: 'root' })
export class NotifyService {
  private readonly controller = inject(ToastController);

  notifyError(message: string, duration: ToastDuration = ToastDuration.STANDARD): Promise<void> {
    return this.notify('error', { message, duration, color: 'danger' });
  }

  notifySuccess(message: string, duration: ToastDuration = ToastDuration.STANDARD): Promise<void> {
    return this.notify('success', { message, duration, color: 'success' });
  }

  private async notify(
    kind: 'error' | 'success',
    options: { message: string; duration: ToastDuration; color: string },
  ): Promise<void> {
    try {
      const toast = await this.controller.create({ ...options, position: 'top' });
      await toast.present();
      trackUiEvent({
        element: toast,
        schema: {
          trigger: 'display',
          label: `${kind}:  '${options.message}'`,
          component: 'notification',
          component_event: 'notification_display',
        },
      });
    } catch (error) {
      logger.error('Failed to show a message', error);
    }
  }
}
