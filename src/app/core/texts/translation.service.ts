import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import type { Language } from './language';
import type { Translations } from './translations';

@Injectable({ providedIn: 'root' })
export class TranslationService {
  private readonly http = inject(HttpClient);

  load(language: Language): Observable<Translations> {
    return this.http.get<Translations>(`../../../assets/i18n/${language}_CH.json`);
  }
}
