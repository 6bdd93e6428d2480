import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { goneIsDeleted } from '@vylo/core/request/ask-again';
import { environment } from '@vylo/core/settings/environment';
import type { Observable } from 'rxjs';
import type { MedicosearchBooking, NewMedicosearchBooking } from './medicosearch-booking';

const ADDRESS = `${environment.apiUrl}healthprovider/medicosearch/appointments`;

/** Appointments that were booked in the partner's widget. */
@Injectable({ providedIn: 'root' })
export class DoctorAppointmentService {
  private readonly http = inject(HttpClient);

  saveAppointments(appointments: NewMedicosearchBooking[]): Observable<MedicosearchBooking[]> {
    return this.http.post<MedicosearchBooking[]>(ADDRESS, appointments);
  }

  getAppointment(id: string): Observable<MedicosearchBooking> {
    return this.http.get<MedicosearchBooking>(`${ADDRESS}/${encodeURIComponent(id)}`);
  }

  cancelAppointment(id: string): Observable<unknown> {
    return this.http.delete(`${ADDRESS}/${encodeURIComponent(id)}`).pipe(goneIsDeleted());
  }
}
