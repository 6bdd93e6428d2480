import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { askAgain } from '@vylo/core/request/ask-again';
import { environment } from '@vylo/core/settings/environment';
import type { Observable } from 'rxjs';
import { map } from 'rxjs/operators';
import type { MedicalMessageDetail, MedicalMessageRequest } from './medical-message';

const ADDRESS = `${environment.apiUrl}medicalmessage`;

@Injectable({ providedIn: 'root' })
export class MedicalMessageService {
  private readonly http = inject(HttpClient);

  sendMedicalMessage(request: MedicalMessageRequest): Observable<unknown> {
    return this.http.post(`${ADDRESS}/send`, request);
  }

  /** Reading a message marks it as read. */
  getMedicalMessageDetails(messageId: string): Observable<MedicalMessageDetail> {
    return this.http
      .get<Omit<MedicalMessageDetail, 'id'>>(`${ADDRESS}/${encodeURIComponent(messageId)}`)
      .pipe(map((message) => ({ ...message, id: messageId })));
  }

  /** Lets the user write to a practice, and the practice to the user. */
  activate(providerId: string): Observable<unknown> {
    return this.http.post(`${ADDRESS}/activate`, { providerId }).pipe(askAgain());
  }

  deleteMedicalMessage(messageId: string): Observable<unknown> {
    return this.http.delete(`${ADDRESS}/${encodeURIComponent(messageId)}`);
  }
}
