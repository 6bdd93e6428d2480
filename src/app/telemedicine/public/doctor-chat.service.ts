import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { environment } from '@vylo/core/settings/environment';
import type { Observable } from 'rxjs';

@Injectable({ providedIn: 'root' })
export class DoctorChatService {
  private readonly http = inject(HttpClient);

  createAbiUser(): Observable<unknown> {
    return this.http.post(`${environment.apiUrl}healthprovider/doctors/chat/users`, {});
  }
}
