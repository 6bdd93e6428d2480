import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { goneIsDeleted } from '@vylo/booking/public/gone-is-deleted';
import { environment } from '@vylo/core/settings/environment';
import { toVaccinationConsultationQuestions } from '@vylo/prevention/public/vaccination-consultation-questions';
import type { VaccinationConsultationState } from '@vylo/prevention/public/vaccination-consultation';
import { type Observable, map } from 'rxjs';
import type { AssistanceCase } from './assistance-case';
import type { TelemedicineDaySlots } from './callback-slot';

const ADDRESS = `${environment.apiUrl}telemedicine`;
const CASES = `${ADDRESS}/assistanceCases`;

/** Calls from the telemedicine centre. */
@Injectable({ providedIn: 'root' })
export class TelemedicineAppointmentService {
  private readonly http = inject(HttpClient);

  getTelemedicineAppointmentSlots(): Observable<TelemedicineDaySlots[]> {
    return this.http
      .get<TelemedicineDaySlots[]>(`${ADDRESS}/timeslots`)
      .pipe(map((days) => days.map(parseDaySlotsTelemedicine)));
  }

  sendTelemedicineAppointment(appointment: AssistanceCase): Observable<{ sendDocumentErrors?: unknown[] }> {
    return this.http.post<{ sendDocumentErrors?: unknown[] }>(CASES, appointment);
  }

  editAppointment(appointment: AssistanceCase): Observable<unknown> {
    return this.http.put(CASES, appointment);
  }

  getAppointmentById(id: string): Observable<AssistanceCase> {
    return this.http.get<AssistanceCase>(`${CASES}/${encodeURIComponent(id)}`);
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

/** The server writes 03/05/2024 and 08:00-10:00. */
function parseDaySlotsTelemedicine({ date, availableHours }: TelemedicineDaySlots): TelemedicineDaySlots {
  const [day = 0, month = 0, year = 0] = date.split('/').map(Number);
  return {
    date: new Date(Date.UTC(year, month - 1, day)).toISOString(),
    availableHours: availableHours.map((hours) => hours.replace('-', ' - ')),
  };
}
