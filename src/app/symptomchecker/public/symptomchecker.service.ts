import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import type { CmsLocale } from '@vylo/core/content/cms';
import { environment } from '@vylo/core/settings/environment';
import type { Language } from '@vylo/core/texts/language';
import { type Observable, tap } from 'rxjs';
import type { AssessmentDetail } from './assessment-detail';
import type { StepReply } from './step-reply';
import type { PatientData } from './symptomchecker.actions';

export interface StartParameters {
  sex: 'male' | 'female' | null;
  /** yyyy-MM-dd */
  birthdate: string | undefined;
  forOther: boolean | undefined;
  language: Language;
}

export interface EvaluationRequest {
  forOther: boolean;
  locale: CmsLocale;
  /** yyyy-MM-dd */
  birthDate: string | undefined;
  gender: PatientData['gender'] | undefined;
  patientName: string | undefined;
}

const ADDRESS = `${environment.apiUrl}symptomchecker/`;

/** The backend leads the dialog. It knows each one by the id that it gave it at the start. */
@Injectable({ providedIn: 'root' })
export class SymptomcheckerService {
  private readonly http = inject(HttpClient);
  private sessionId = '';

  startAssessment(parameters: StartParameters): Observable<StepReply> {
    return this.post<StepReply>('startAssessment', parameters).pipe(
      tap(({ sessionId = '' }) => (this.sessionId = sessionId)),
    );
  }

  /** null withdraws the answer. */
  provideAnswer(answer: { questionCode: string; answerCode: string | null }): Observable<StepReply> {
    return this.post('provideAnswer', answer);
  }

  generalQuestions(): Observable<StepReply> {
    return this.post('generalQuestions');
  }

  chapterTree(): Observable<StepReply> {
    return this.post('chapterTree');
  }

  chooseMainSymptom(symptomCode: string): Observable<unknown> {
    return this.post('chooseMainSymptom', { symptomCode });
  }

  relatedSymptomList(): Observable<StepReply> {
    return this.post('relatedSymptomList');
  }

  selectSymptom(symptomCode: string): Observable<unknown> {
    return this.post('selectSymptom', { symptomCode });
  }

  deselectSymptom(symptomCode: string): Observable<unknown> {
    return this.post('deselectSymptom', { symptomCode });
  }

  noOtherSymptoms(): Observable<unknown> {
    return this.post('noOtherSymptoms');
  }

  specificQuestions(): Observable<StepReply> {
    return this.post('specificQuestions');
  }

  sharedQuestions(): Observable<StepReply> {
    return this.post('sharedQuestions');
  }

  /** The backend keeps the assessment in the dossier. */
  evaluateAssessment(request: EvaluationRequest): Observable<AssessmentDetail> {
    const gender = request.gender === 'm' ? 'male' : 'female';
    return this.post('evaluateAssessment', { ...request, gender });
  }

  /** A PDF. */
  deliverPdf(assessmentToken: string, language: Language): Observable<ArrayBuffer> {
    return this.http.get(`${ADDRESS}deliverPdf`, {
      headers: this.headers(),
      params: { assessmentToken, language },
      responseType: 'arraybuffer',
    });
  }

  private post<T>(step: string, body: object = {}): Observable<T> {
    return this.http.post<T>(ADDRESS + step, body, { headers: this.headers() });
  }

  private headers(): { ApiSessionId: string } {
    return { ApiSessionId: this.sessionId };
  }
}
