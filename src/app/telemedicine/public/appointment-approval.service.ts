import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { environment } from '@vylo/core/settings/environment';
import type { Observable } from 'rxjs';
import type { AppointmentApproval, ApprovalCreateRequest, ApprovalListReply } from './appointment-approval';

const ADDRESS = `${environment.apiUrl}healthprovider/appointment-approvals`;

@Injectable({ providedIn: 'root' })
export class AppointmentApprovalService {
  private readonly http = inject(HttpClient);

  getAppointmentApprovals(): Observable<ApprovalListReply> {
    return this.http.get<ApprovalListReply>(`${ADDRESS}/list`);
  }

  createAppointment(request: ApprovalCreateRequest): Observable<AppointmentApproval> {
    return this.http.post<AppointmentApproval>(ADDRESS, request);
  }

  extendAppointment(id: string): Observable<AppointmentApproval> {
    return this.http.put<AppointmentApproval>(`${ADDRESS}/${encodeURIComponent(id)}`, {});
  }
}
