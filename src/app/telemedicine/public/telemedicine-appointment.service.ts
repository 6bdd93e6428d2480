import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { goneIsDeleted } from '@vylo/core/request/ask-again';
import { isGone } from '@vylo/core/request/gone';
import { environment } from '@vylo/core/settings/environment';
import { toVaccinationConsultationQuestions } from '@vylo/prevention/public/vaccination-consultation-questions';
import type { VaccinationConsultationState } from '@vylo/prevention/public/vaccination-consultation';
import { type Observable, catchError, map, of, throwError } from 'rxjs';
import type { AssistanceCase } from './assistance-case';
import { type OfferedDay, type TelemedicineDaySlots, parseDaySlotsTelemedicine } from './callback-slot';

const ADDRESS = `${environment.apiUrl}telemedicine`;
const CASES = `${ADDRESS}/assistanceCases`;

interface SentCase {
  /** Documents that did not reach the centre. */
  sendDocumentErrors?: unknown[];
}

/** Calls from the telemedicine centre. */
@Injectable({ providedIn: 'root' })
export class TelemedicineAppointmentService {
  private readonly http = inject(HttpClient);

  getTelemedicineAppointmentSlots(): Observable<TelemedicineDaySlots[]> {
    return this.http
      .get<OfferedDay[]>(`${ADDRESS}/timeslots`)
      .pipe(map((days) => days.map(parseDaySlotsTelemedicine)));
  }

  /** Without documents there may be nothing to answer. */
  sendTelemedicineAppointment(appointment: AssistanceCase): Observable<SentCase | null> {
    return this.http.post<SentCase | null>(CASES, appointment);
  }

  editAppointment(appointment: AssistanceCase): Observable<unknown> {
    return this.http.put(CASES, appointment);
  }

  /** undefined when it no longer exists. */
  getAppointmentById(id: string): Observable<AssistanceCase | undefined> {
    return this.http
      .get<AssistanceCase>(`${CASES}/${encodeURIComponent(id)}`)
      .pipe(catchError((error: unknown) => (isGone(error) ? of(undefined) : throwError(() => error))));
  }

  deleteAppointment(id: string): Observable<unknown> {
    return this.http.delete(`${CASES}/${encodeURIComponent(id)}`).pipe(goneIsDeleted());
  }

  /** What the centre will read, as a PDF. */
  vaccinationConsultationPreviewPdf(consultation: VaccinationConsultationState): Observable<ArrayBuffer> {
    const questions = toVaccinationConsultationQuestions(consultation);
    return this.http.post(
      `${ADDRESS}/vaccinationConsultationPreviewPdf`,
      { questions },
      { responseType: 'arraybuffer' },
    );
  }
}
