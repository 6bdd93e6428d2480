import type { Translations } from '@vylo/core/texts/translations';

/** What a page says after a cancellation. */
export function cancellationResult({ common, doctor }: Translations, isCancelled: boolean) {
  const { succeeded, failed } = doctor.appointment.modal.delete;
  return isCancelled
    ? { title: common.appointments.delete.title, text: succeeded.CANCEL }
    : { title: common.appointments.deleteFailed.title, text: failed.CANCEL };
}
