import { go } from '@vylo/core/store/core.actions';
import type { Translations } from '@vylo/core/texts/translations';
import type { IconName } from '@vylo/ui/icon/icon.component';
import type { AppointmentApproval } from '../public/appointment-approval';
import { doctorSpeciality, isHpdSupportedSpeciality } from '../public/approval-speciality';

type Origin = keyof Translations['appointmentApproval']['overview']['approvedAppointments']['card']['title'];

const ORIGIN_ICONS: Readonly<Record<Origin, IconName>> = {
  familyPractice: 'vylo-essential-referral-by-doctor',
  emergency: 'vylo-essential-emergency',
  kuravo: 'vylo-essential-approval-by-kuravo',
};

function originOf({ referral, emergency }: AppointmentApproval): Origin {
  if (referral) return 'familyPractice';
  return emergency ? 'emergency' : 'kuravo';
}

/** Where an approval comes from, and whom it lets the person see. */
export function describeApproval(approval: AppointmentApproval, texts: Translations) {
  const { card } = texts.appointmentApproval.overview.approvedAppointments;
  const origin = originOf(approval);
  return {
    icon: ORIGIN_ICONS[origin],
    title: card.title[origin],
    targetLabel: approval.doctor?.name ? card.referredTo : card.treatmentBy,
    target: approval.doctor?.name || doctorSpeciality(approval.zsr, texts),
  };
}

/** To the doctor of an approval, or to all of its speciality. Not every speciality can be searched for. */
export function findDoctor({ doctor, specialityId }: Pick<AppointmentApproval, 'doctor' | 'specialityId'>) {
  if (doctor?.id) return go({ path: ['/doctor/list', doctor.id] });
  if (!isHpdSupportedSpeciality(specialityId)) return undefined;
  return go({ path: ['/doctor/search'], query: { specialty: specialityId, from: 'approval' } });
}
