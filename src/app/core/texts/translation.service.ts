import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { versioned } from '@vylo/core/settings/versioned';
import type { Observable } from 'rxjs';
import type { Language } from './language';
import type { Translations } from './translations';

@Injectable({ providedIn: 'root' })
export class TranslationService {
  private readonly http = inject(HttpClient);

  /** Those that the app may open on. Nobody notices that others are missing: their pages wait for all. */
  loadFirst(language: Language): Observable<Translations> {
    return this.http.get<Translations>(versioned(`../../../assets/i18n/${language}_CH.first.json`));
  }

  load(language: Language): Observable<Translations> {
    return this.http.get<Translations>(versioned(`../../../assets/i18n/${language}_CH.json`));
  }
}
