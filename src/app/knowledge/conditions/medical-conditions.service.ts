import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { CmsContentType, CmsLocale } from '@vylo/core/content/cms';
import { ContentClient } from '@vylo/core/content/content-client';
import type { ContentEntry, RichText } from '@vylo/core/content/content.types';
import { GoneError } from '@vylo/core/request/gone';
import { askAgain } from '@vylo/core/request/ask-again';
import { environment } from '@vylo/core/settings/environment';
import type { Language } from '@vylo/core/texts/language';
import type { Observable } from 'rxjs';
import { map } from 'rxjs/operators';
import {
  DETAIL_FIELDS,
  type DetailField,
  type MedicalConditionDetail,
  type MedicalConditionItem,
} from './medical-condition';

type Fields = Partial<Record<DetailField, RichText>> & { titel?: string; synonyme?: string[] };

/** More than there will ever be; without a limit only the first hundred would come. */
const LIMIT = 1000;

/** Articles about conditions, and which of them the user has marked. */
@Injectable({ providedIn: 'root' })
export class MedicalConditionsService {
  private readonly content = inject(ContentClient);
  private readonly http = inject(HttpClient);
  private readonly address = `${environment.apiUrl}lexicon/medical-conditions`;

  /** Those with a name like the term, or all; by title. */
  searchMedicalConditions(language: Language, term = ''): Observable<MedicalConditionItem[]> {
    return this.content
      .getEntries<Fields>({
        content_type: CmsContentType.KRANKHEITSBILD,
        locale: CmsLocale[language],
        select: 'sys.id,fields.titel,fields.synonyme',
        order: 'fields.titel',
        include: 0,
        limit: LIMIT,
        ...(term && { 'fields.synonyme[match]': term }),
      })
      .pipe(map(({ items }) => items.map(toItem)));
  }

  getMedicalCondition(id: string, language: Language): Observable<MedicalConditionDetail> {
    return this.content
      .getEntries<Fields>({
        content_type: CmsContentType.KRANKHEITSBILD,
        'sys.id': id,
        locale: CmsLocale[language],
      })
      .pipe(
        map(({ items: [entry] }) => {
          if (!entry) throw new GoneError(`There is no medical condition ${id}`);
          return { ...toItem(entry), sections: sectionsOf(entry.fields) };
        }),
      );
  }

  getFavoriteMedicalConditionIds(): Observable<string[]> {
    return this.http
      .get<{ medicalConditionId: string }[]>(`${this.address}/favorites`)
      .pipe(map((favorites) => favorites.map(({ medicalConditionId }) => medicalConditionId)));
  }

  addFavoriteMedicalCondition(id: string): Observable<unknown> {
    return this.http.post(this.favoriteAddress(id), null).pipe(askAgain());
  }

  removeFavoriteMedicalCondition(id: string): Observable<unknown> {
    return this.http.delete(this.favoriteAddress(id)).pipe(askAgain());
  }

  private favoriteAddress(id: string): string {
    return `${this.address}/${encodeURIComponent(id)}/favorites`;
  }
}

const toItem = ({ sys, fields }: ContentEntry<Fields>): MedicalConditionItem => ({
  id: sys.id,
  title: fields.titel?.trim() ?? '',
  synonyms: fields.synonyme ?? [],
});

const sectionsOf = (fields: Fields): MedicalConditionDetail['sections'] =>
  DETAIL_FIELDS.flatMap((field) => {
    const content = fields[field];
    return content?.content?.length ? [{ field, content }] : [];
  });
