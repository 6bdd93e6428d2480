import { type Signal, computed, inject } from '@angular/core';
import { ServiceRepoService } from '@vylo/services/public/service-repo.service';

/** What the app offers to this user around doctors and practices. */
export interface DoctorOffers {
  booking: boolean;
  documentSharing: boolean;
  medicalMessage: boolean;
}

export function injectDoctorOffers(): Signal<DoctorOffers> {
  const services = inject(ServiceRepoService);
  return computed(() => ({
    booking:
      services.isActiveSync('AppointmentBookingGoschedule') ||
      services.isActiveSync('AppointmentBookingMedicosearch'),
    documentSharing: services.isActiveSync('DoctorDocumentSharingOndavia'),
    medicalMessage: services.isActiveSync('MedicalMessage'),
  }));
}
