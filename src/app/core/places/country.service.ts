import { HttpClient } from '@angular/common/http';
import { Injectable, inject, signal, untracked } from '@angular/core';
import { logger } from '@vylo/core/logger/logger';
import { versioned } from '@vylo/core/settings/versioned';
import { Language } from '@vylo/core/texts/language';

/** By ISO 3166-1 alpha-2 code. */
export type CountryNames = Readonly<Record<string, string>>;

interface CountryFile {
  locale: Language;
  countries: CountryNames;
}

/**
 * The names of all countries. A language's file is fetched when the first one asks for it; until it is there the
 * names are empty, and templates and computed values that read them follow.
 */
@Injectable({ providedIn: 'root' })
export class CountryService {
  private readonly http = inject(HttpClient);
  private readonly language = signal<Language>(Language.DE);
  private readonly files = signal<Partial<Record<Language, CountryNames>>>({});
  private readonly requested = new Set<Language>();

  updateLanguage(language: Language | undefined): void {
    if (language) this.language.set(language);
  }

  getName(code: string, language = this.language()): string | undefined {
    return this.getNames(language)[code];
  }

  getNames(language = this.language()): CountryNames {
    if (!this.requested.has(language)) untracked(() => this.fetch(language));
    return this.files()[language] ?? {};
  }

  private fetch(language: Language): void {
    this.requested.add(language);
    this.http.get<CountryFile>(versioned(`/assets/countries/${language}.json`)).subscribe({
      next: ({ countries }) => this.files.update((files) => ({ ...files, [language]: countries })),
      error: (error: unknown) => {
        this.requested.delete(language);
        logger.error(`Country names of ${language} could not be loaded`, error);
      },
    });
  }
}
