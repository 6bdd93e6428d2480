import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { environment } from '@vylo/core/settings/environment';
import type { Observable } from 'rxjs';
import type { TimeFrame, TimeFrameRequest } from './time-frame';

@Injectable({ providedIn: 'root' })
export class TessanTimeFrameService {
  private readonly http = inject(HttpClient);

  createTimeFrame(request: TimeFrameRequest): Observable<TimeFrame> {
    return this.http.post<TimeFrame>(`${environment.apiUrl}healthprovider/timeframes`, request);
  }
}
