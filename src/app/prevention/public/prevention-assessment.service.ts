import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { environment } from '@vylo/core/settings/environment';
import type { Observable } from 'rxjs';

const ADDRESS = `${environment.apiUrl}medicalstorage/prevention-assessments`;

@Injectable({ providedIn: 'root' })
export class PreventionAssessmentService {
  private readonly http = inject(HttpClient);

  deleteAssessment(id: string): Observable<unknown> {
    return this.http.delete(`${ADDRESS}/${encodeURIComponent(id)}`);
  }
}
