import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { CmsLocale } from '@vylo/core/content/cms';
import { ContentfulService } from '@vylo/core/content/contentful.service';
import { environment } from '@vylo/core/settings/environment';
import type { Language } from '@vylo/core/texts/language';
import type { Observable } from 'rxjs';
import { map, switchMap } from 'rxjs/operators';
import type { LexiconSymptom, TopSymptom, TopSymptomRow, TopSymptomsKey } from './top-symptoms';

/** Complaints, and what the lexicons hold for them. */
@Injectable({ providedIn: 'root' })
export class SymptomService {
  private readonly content = inject(ContentfulService);
  private readonly http = inject(HttpClient);

  getMultipleSymptoms(idList: string[], lang: Language): Observable<LexiconSymptom[]> {
    return this.http.post<LexiconSymptom[]>(`${environment.apiUrl}lexicon/symptom/id`, { idList, lang });
  }

  /** The complaints that a lexicon begins with, in the order of the editors; without what the backend does not know. */
  getTopSymptoms(key: TopSymptomsKey, language: Language): Observable<TopSymptom[]> {
    return this.content.getGeneralData<TopSymptomRow[]>(key, CmsLocale[language]).pipe(
      switchMap((rows) => {
        if (!rows) throw new Error(`The content service has no list "${key}"`);
        const ids = rows.map(({ beschwerdeId }) => beschwerdeId);
        return this.getMultipleSymptoms(ids, language).pipe(map((symptoms) => join(rows, symptoms)));
      }),
    );
  }
}

function join(rows: TopSymptomRow[], symptoms: LexiconSymptom[]): TopSymptom[] {
  const byId = new Map(symptoms.map((symptom) => [symptom.id, symptom]));
  return rows.flatMap(({ beschwerdeId, icon, key }) => {
    const symptom = byId.get(beschwerdeId);
    return symptom ? [{ ...symptom, icon, key }] : [];
  });
}
