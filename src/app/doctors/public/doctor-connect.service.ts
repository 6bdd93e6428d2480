import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { environment } from '@vylo/core/settings/environment';
import type { Observable } from 'rxjs';
import type { DoctorConnection } from './health-provider';

const addressOf = (connectId: string) =>
  `${environment.apiUrl}healthprovider/doctors/${encodeURIComponent(connectId)}/connection`;

/** The user's connections. They run through the record that `connectId` names, often that of the practice. */
@Injectable({ providedIn: 'root' })
export class DoctorConnectService {
  private readonly http = inject(HttpClient);

  connectDoctor(connectId: string): Observable<DoctorConnection> {
    return this.http.post<DoctorConnection>(addressOf(connectId), null);
  }

  getDoctorConnectionInfo(connectId: string): Observable<DoctorConnection> {
    return this.http.get<DoctorConnection>(addressOf(connectId));
  }

  disconnectDoctor(connectId: string): Observable<unknown> {
    return this.http.delete(addressOf(connectId));
  }
}
