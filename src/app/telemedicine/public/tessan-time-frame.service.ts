import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { environment } from '@vylo/core/settings/environment';
import type { Observable } from 'rxjs';
import type { TimeFrame, TimeFrameRequest } from './time-frame';

@Injectable({ providedIn: 'root' })
export class TessanTimeFrameService {
  private readonly http = inject(HttpClient);

  /** Which assessment it belongs to only the request is sure to say. */
  createTimeFrame(request: TimeFrameRequest): Observable<Omit<TimeFrame, 'assessmentId'>> {
    return this.http.post<TimeFrame>(`${environment.apiUrl}healthprovider/timeframes`, request);
  }
}
