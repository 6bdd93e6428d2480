import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { environment } from '@vylo/core/settings/environment';
import type { Observable } from 'rxjs';
import type { CityRecord } from './cities.store';

@Injectable({ providedIn: 'root' })
export class CityService {
  private readonly http = inject(HttpClient);

  getCities(): Observable<CityRecord[]> {
    return this.http.get<CityRecord[]>(`${environment.apiUrl}content/cities`);
  }
}
