import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { environment } from '@vylo/core/settings/environment';
import type { Translations } from '@vylo/core/texts/translations';
import type { Observable } from 'rxjs';

/** Six digits, so that two more can make them lighter. */
export const PersonalLabelColor = { ORANGE: '#e07b1a' } as const;

/** What a user marks entries of the dossier with. */
export interface PersonalLabel {
  id: string;
  name: string;
  color: string;
}

const ADDRESS = `${environment.apiUrl}content/dossier-labels`;

@Injectable({ providedIn: 'root' })
export class PersonalLabelService {
  private readonly http = inject(HttpClient);

  createLabel(label: PersonalLabel): Observable<PersonalLabel> {
    return this.http.post<PersonalLabel>(ADDRESS, label);
  }

  createEducationDossierItemLabel(texts: Translations): PersonalLabel {
    const name = texts.dossier.education.label.title;
    return { id: crypto.randomUUID(), name, color: PersonalLabelColor.ORANGE };
  }
}
