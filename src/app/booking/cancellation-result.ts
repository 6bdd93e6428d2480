import type { Translations } from '@vylo/core/texts/translations';

/** What a page says after a cancellation, by what its address tells. */
export function cancellationResult(
  { common, doctor }: Translations,
  isCancelled: boolean,
  reason: string | null,
) {
  const { succeeded, refused, failed } = doctor.appointment.modal.delete;
  if (isCancelled) return { title: common.appointments.delete.title, text: succeeded.CANCEL };
  // After a clear "no", such as one that comes too late, another try would not help.
  const { CANCEL: text } = reason === 'refused' ? refused : failed;
  return { title: common.appointments.deleteFailed.title, text };
}
