import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { goneIsDeleted } from '@vylo/core/request/ask-again';
import { environment } from '@vylo/core/settings/environment';
import type { Observable } from 'rxjs';
import type { GenericAppointment } from './generic-appointment';

const ADDRESS = `${environment.apiUrl}appointment/appointments`;

@Injectable({ providedIn: 'root' })
export class GenericAppointmentService {
  private readonly http = inject(HttpClient);

  getAppointment(id: string): Observable<GenericAppointment> {
    return this.http.get<GenericAppointment>(`${ADDRESS}/${encodeURIComponent(id)}`);
  }

  cancelAppointment(id: string): Observable<unknown> {
    return this.http.delete(`${ADDRESS}/${encodeURIComponent(id)}`).pipe(goneIsDeleted());
  }
}
