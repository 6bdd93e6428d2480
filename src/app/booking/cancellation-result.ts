import type { Translations } from '@vylo/core/texts/translations';
import type { CancellationFailure } from './public/cancellation-failure';

/** What a page says after a cancellation. */
export function cancellationResult(
  { common, doctor }: Translations,
  outcome: 'succeeded' | CancellationFailure,
) {
  const { title } = outcome === 'succeeded' ? common.appointments.delete : common.appointments.deleteFailed;
  return { title, text: doctor.appointment.modal.delete[outcome].CANCEL };
}
