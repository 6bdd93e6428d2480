import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { environment } from '@vylo/core/settings/environment';
import { type Observable, map } from 'rxjs';
import { AssistantServiceId } from '../public/assistant-service-id';

const isKnown = (id: string): id is AssistantServiceId => Object.hasOwn(AssistantServiceId, id);

@Injectable({ providedIn: 'root' })
export class AssistantService {
  private readonly http = inject(HttpClient);

  /** For the user's insurance model. Newer versions of the app may know more of them. */
  getAssistantServices(): Observable<{ services: AssistantServiceId[] }> {
    return this.http
      .get<{ services: string[] }>(`${environment.apiUrl}content/navigator`)
      .pipe(map(({ services }) => ({ services: services.filter(isKnown) })));
  }
}
