import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { askAgain, goneIsDeleted } from '@vylo/core/request/ask-again';
import { environment } from '@vylo/core/settings/environment';
import type { Translations } from '@vylo/core/texts/translations';
import { type Observable, of } from 'rxjs';
import { map } from 'rxjs/operators';
import { type PersonalLabel, PersonalLabelColor } from './personal-label';

const ADDRESS = `${environment.apiUrl}content/dossier-labels`;

@Injectable({ providedIn: 'root' })
export class PersonalLabelService {
  private readonly http = inject(HttpClient);

  /** Guests have none. */
  getAllLabels(isPreview: boolean): Observable<PersonalLabel[]> {
    if (isPreview) return of([]);
    return this.http
      .get<PersonalLabel[] | null>(ADDRESS)
      .pipe(map((labels) => (labels ?? []).map((label, order) => ({ ...label, order }))));
  }

  createLabel(label: PersonalLabel): Observable<PersonalLabel> {
    return this.http.post<PersonalLabel>(ADDRESS, label).pipe(askAgain());
  }

  updateLabel(label: PersonalLabel): Observable<unknown> {
    return this.http.put(`${ADDRESS}/${encodeURIComponent(label.id)}`, label).pipe(askAgain());
  }

  deleteLabel(id: string): Observable<unknown> {
    return this.http.delete(`${ADDRESS}/${encodeURIComponent(id)}`).pipe(goneIsDeleted());
  }

  createEducationDossierItemLabel(texts: Translations): PersonalLabel {
    const name = texts.dossier.education.label.title;
    return { id: crypto.randomUUID(), name, color: PersonalLabelColor.ORANGE };
  }
}
