import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { environment } from '@vylo/core/settings/environment';
import type { Observable } from 'rxjs';

/** Medicines. */
@Injectable({ providedIn: 'root' })
export class MedifinderService {
  private readonly http = inject(HttpClient);
  private readonly address = `${environment.apiUrl}lexicon/medicaments`;

  getMedicamentDescription(
    productNumber: number,
    language: 'de' | 'fr',
  ): Observable<{ description?: string }> {
    return this.http.get<{ description?: string }>(`${this.address}/${productNumber}/description`, {
      params: { language },
    });
  }
}
