import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { environment } from '@vylo/core/settings/environment';
import type { Observable } from 'rxjs';

/** Sends entries of the dossier to a doctor. `doctorId` is the `connectId` of the connection. */
@Injectable({ providedIn: 'root' })
export class DoctorDocumentService {
  private readonly http = inject(HttpClient);

  shareAssessmentPdf(token: string, doctorId: string): Observable<unknown> {
    const address = `${environment.apiUrl}symptomchecker/assessment/${encodeURIComponent(token)}/send`;
    return this.http.post(address, { doctorId });
  }

  shareMedicalDocument(documentId: string, doctorId: string): Observable<unknown> {
    const address = `${environment.apiUrl}medicalstorage/documents/${encodeURIComponent(documentId)}/send`;
    return this.http.post(address, { doctorId });
  }
}
