import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { goneIsDeleted } from '@vylo/core/request/ask-again';
import type { HealthServiceType } from '@vylo/booking/public/health-service-type';
import { environment } from '@vylo/core/settings/environment';
import { type Observable, map } from 'rxjs';
import type { PharmacyAppointment, PharmacyAvailabilities } from '../public/pharmacy-appointment';

const ADDRESS = `${environment.apiUrl}healthprovider/galenicare`;
const appointmentAddress = (id: string) => `${ADDRESS}/appointments/${encodeURIComponent(id)}`;

@Injectable({ providedIn: 'root' })
export class PharmacyAppointmentService {
  private readonly http = inject(HttpClient);

  /** The days, yyyy-MM-dd, are both included. */
  getTimeslots(
    locationId: string,
    service: HealthServiceType,
    startDate: string,
    endDate: string,
  ): Observable<{ data: PharmacyAvailabilities }> {
    return this.http.get<{ data: PharmacyAvailabilities }>(
      `${ADDRESS}/locations/${encodeURIComponent(locationId)}/timeslots`,
      { params: { startDate, endDate, service } },
    );
  }

  /** The server only has the whole list. undefined: it no longer exists. */
  getAppointment(id: string): Observable<PharmacyAppointment | undefined> {
    return this.http
      .get<PharmacyAppointment[]>(`${ADDRESS}/appointments`)
      .pipe(map((appointments) => appointments.find((appointment) => appointment.id === id)));
  }

  /** Without a start the time stays. */
  modifyAppointment(
    id: string,
    change: { startDateTime: string | null; comment: string | null },
  ): Observable<PharmacyAppointment> {
    return this.http.put<PharmacyAppointment>(appointmentAddress(id), change);
  }

  deleteAppointment(id: string): Observable<unknown> {
    return this.http.delete(appointmentAddress(id)).pipe(goneIsDeleted());
  }
}
