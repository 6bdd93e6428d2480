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

  getTopSymptomRows(key: TopSymptomsKey, language: Language): Observable<TopSymptomRow[]> {
    return this.content.getGeneralData<TopSymptomRow[]>(key, CmsLocale[language]).pipe(
      map((rows) => {
        if (!rows) throw new Error(`The content service has no list "${key}"`);
        return rows;
      }),
    );
  }

  /** The complaints that a lexicon begins with, in the order of the backend. */
  getTopSymptoms(key: TopSymptomsKey, language: Language): Observable<TopSymptom[]> {
    return this.getTopSymptomRows(key, language).pipe(
      switchMap((rows) =>
        this.getMultipleSymptoms(
          rows.map(({ beschwerdeId }) => beschwerdeId),
          language,
        ).pipe(map((symptoms) => symptoms.map((symptom) => withRow(symptom, rows)))),
      ),
    );
  }
}

function withRow(symptom: LexiconSymptom, rows: TopSymptomRow[]): TopSymptom {
  const row = rows.find(({ beschwerdeId }) => beschwerdeId === symptom.id);
  if (!row) throw new Error(`Nobody asked for the symptom ${symptom.id}`);
  return { ...symptom, icon: row.icon, key: row.key };
}
