import type { Translations } from '@vylo/core/texts/translations';
import type { IconName } from '@vylo/ui/icon/icon.component';

/** Says on an appointment's card that nobody has to go anywhere. */
export function consultationChip(
  appointment: { video?: boolean; remote?: boolean } | undefined,
  { genericAppointment: { videoConsultation, phoneConsultation } }: Translations,
): { icon: IconName; text: string } | undefined {
  if (appointment?.video) return { icon: 'vylo-essential-video-call', text: videoConsultation };
  if (appointment?.remote) return { icon: 'vylo-essential-remote-call', text: phoneConsultation };
  return undefined;
}
