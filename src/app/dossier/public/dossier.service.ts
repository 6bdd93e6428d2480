import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { environment } from '@vylo/core/settings/environment';
import type { Observable } from 'rxjs';
import type { PersonalLabel } from './personal-label.service';

const ADDRESS = `${environment.apiUrl}content/dossier`;

@Injectable({ providedIn: 'root' })
export class DossierService {
  private readonly http = inject(HttpClient);

  /** The entry that explains the dossier. */
  addEducationDossierItem(): Observable<{ id: string }> {
    return this.http.post<{ id: string }>(`${ADDRESS}/education`, null);
  }

  /** From then on the entry has these labels and no others. */
  assignLabels(itemId: string, labels: PersonalLabel[]): Observable<unknown> {
    return this.http.put(`${ADDRESS}/${itemId}/labels`, labels);
  }
}
