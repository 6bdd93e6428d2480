import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { environment } from '@vylo/core/settings/environment';
import type { Observable } from 'rxjs';
import type { PreventionAssessment, SavedAssessment } from './prevention-assessment';

const ADDRESS = `${environment.apiUrl}medicalstorage/prevention-assessments`;
const addressOf = (id: string): string => `${ADDRESS}/${encodeURIComponent(id)}`;

@Injectable({ providedIn: 'root' })
export class PreventionAssessmentService {
  private readonly http = inject(HttpClient);

  getAssessment(id: string): Observable<PreventionAssessment> {
    return this.http.get<PreventionAssessment>(addressOf(id));
  }

  createAssessment(assessment: PreventionAssessment): Observable<SavedAssessment> {
    return this.http.post<SavedAssessment>(ADDRESS, assessment);
  }

  updateAssessment(assessment: SavedAssessment): Observable<SavedAssessment> {
    return this.http.put<SavedAssessment>(addressOf(assessment.id), assessment);
  }

  deleteAssessment(id: string): Observable<unknown> {
    return this.http.delete(addressOf(id));
  }
}
