import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { environment } from '@vylo/core/settings/environment';
import type { AssessmentDetail } from '@vylo/symptomchecker/public/assessment-detail';
import type { Observable } from 'rxjs';

const ADDRESS = `${environment.apiUrl}medicalstorage/assessments`;

/** Assessments that the symptom checker has saved. */
@Injectable({ providedIn: 'root' })
export class AssessmentService {
  private readonly http = inject(HttpClient);

  getAssessment(id: string): Observable<AssessmentDetail> {
    return this.http.get<AssessmentDetail>(`${ADDRESS}/${encodeURIComponent(id)}`);
  }

  deleteAssessment(id: string): Observable<unknown> {
    return this.http.delete(`${ADDRESS}/${encodeURIComponent(id)}`);
  }
}
