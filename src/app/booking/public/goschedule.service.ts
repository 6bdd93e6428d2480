import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { goneIsDeleted } from '@vylo/core/request/ask-again';
import { environment } from '@vylo/core/settings/environment';
import type { Language } from '@vylo/core/texts/language';
import type { Observable } from 'rxjs';
import type {
  GoscheduleAppointment,
  GoscheduleBookingRequest,
  GoscheduleTimeslot,
  GoscheduleTreatment,
} from './goschedule-appointment';
import { startOfMonth } from './months';

const ADDRESS = `${environment.apiUrl}healthprovider/goschedule`;

/** Doctors whose practices take part in goSchedule. */
@Injectable({ providedIn: 'root' })
export class GoscheduleService {
  private readonly http = inject(HttpClient);

  getTreatments(doctorId: string, language: Language): Observable<GoscheduleTreatment[]> {
    return this.http.get<GoscheduleTreatment[]>(treatmentsOf(doctorId), { params: { language } });
  }

  /** From the first of the month on, the earliest first. */
  getTimeslots(doctorId: string, treatmentId: string, month: string): Observable<GoscheduleTimeslot[]> {
    return this.http.get<GoscheduleTimeslot[]>(
      `${treatmentsOf(doctorId)}/${encodeURIComponent(treatmentId)}/slots`,
      { params: { startDate: startOfMonth(month) } },
    );
  }

  bookAppointment(request: GoscheduleBookingRequest): Observable<{ id: string }> {
    return this.http.post<{ id: string }>(`${ADDRESS}/appointments`, request);
  }

  getAppointment(id: string): Observable<GoscheduleAppointment> {
    return this.http.get<GoscheduleAppointment>(`${ADDRESS}/appointments/${encodeURIComponent(id)}`);
  }

  cancelAppointment(id: string): Observable<unknown> {
    return this.http.delete(`${ADDRESS}/appointments/${encodeURIComponent(id)}`).pipe(goneIsDeleted());
  }
}

const treatmentsOf = (doctorId: string): string =>
  `${ADDRESS}/doctors/${encodeURIComponent(doctorId)}/treatments`;
