import type { Translations } from '@vylo/core/texts/translations';

/** What a page says after a cancellation, by what its address tells. */
export function cancellationResult(
  { common, doctor }: Translations,
  isCancelled: boolean,
  reason: string | null,
) {
  const { succeeded, refused } = doctor.appointment.modal.delete;
  if (isCancelled) return { title: common.appointments.delete.title, text: succeeded.CANCEL };
  // Only after a clear "no", such as one that comes too late, the appointment holds for sure.
  return reason === 'refused'
    ? { title: common.appointments.deleteFailed.title, text: refused.CANCEL }
    : { title: common.error.noAnswer, text: common.appointments.lookInDossier };
}
