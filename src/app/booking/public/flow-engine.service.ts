import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { environment } from '@vylo/core/settings/environment';
import type { Observable } from 'rxjs';
import type { Flow, FlowRequest } from './flow';

const ADDRESS = `${environment.apiUrl}flowengine/flows`;

@Injectable({ providedIn: 'root' })
export class FlowEngineService {
  private readonly http = inject(HttpClient);

  start(flow: FlowRequest): Observable<Flow> {
    return this.http.post<Flow>(ADDRESS, flow);
  }

  next(flow: FlowRequest): Observable<Flow> {
    return this.http.post<Flow>(`${addressOf(flow.flowEntityId)}/next`, flow);
  }

  /** The slots of a month. */
  refresh(flow: FlowRequest): Observable<{ step: { data: { options: string[] } } }> {
    return this.http.post<{ step: { data: { options: string[] } } }>(
      `${addressOf(flow.flowEntityId)}/refresh`,
      flow,
    );
  }

  /** Gives the step that the flow has come to. */
  resume(flowEntityId: string | null): Observable<Flow> {
    return this.http.get<Flow>(addressOf(flowEntityId));
  }
}

const addressOf = (id: string | null): string => `${ADDRESS}/${encodeURIComponent(id ?? '')}`;
