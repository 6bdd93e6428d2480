import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { askAgain } from '@vylo/core/request/ask-again';
import { environment } from '@vylo/core/settings/environment';
import type { Page } from '@vylo/core/request/page';
import { type Observable, map } from 'rxjs';
import type {
  Medicament,
  MedicamentDetails,
  MedicamentFilterCount,
  MedicamentSearchPage,
  MedicamentsFilter,
} from './medicament';

/** Medicines are described in these two only. */
export type MedifinderLanguage = 'de' | 'fr';

/** Not every answer tells which page it is: then it is the only one. */
type SearchReply = Omit<MedicamentSearchPage, 'page'> & { page?: Page | null };

/** Medicines, and which of them the user has marked. It comes with the first load: only types may be imported. */
@Injectable({ providedIn: 'root' })
export class MedifinderService {
  private readonly http = inject(HttpClient);
  private readonly address = `${environment.apiUrl}lexicon/medicaments`;
  private readonly favoritesAddress = `${environment.apiUrl}lexicon/medicine`;

  searchMedications(
    search: string,
    language: MedifinderLanguage,
    filter: MedicamentsFilter,
    page = 0,
    size = 20,
  ): Observable<MedicamentSearchPage> {
    const params = { search, filter: serializeMedicamentsFilter(filter), language, page, size };
    return this.http.get<SearchReply>(`${this.address}/pageable`, { params }).pipe(
      map((reply) => ({
        ...reply,
        page: reply.page ?? { number: page, totalElements: reply.content.length },
      })),
    );
  }

  getFilterCount(
    search: string,
    language: MedifinderLanguage,
    filter: MedicamentsFilter,
  ): Observable<MedicamentFilterCount> {
    const params = { search, filter: serializeMedicamentsFilter(filter), language };
    return this.http.get<MedicamentFilterCount>(`${this.address}/filterCount`, { params });
  }

  /** Without a number no medicine has the code. */
  findByBarcode(code: string): Observable<{ productNumber?: number }> {
    return this.http.get<{ productNumber?: number }>(`${this.address}/barcode/${encodeURIComponent(code)}`);
  }

  getMedicament(productNumber: number, language: MedifinderLanguage): Observable<MedicamentDetails> {
    return this.http.get<MedicamentDetails>(`${this.address}/${productNumber}`, { params: { language } });
  }

  getMedicamentDescription(
    productNumber: number,
    language: MedifinderLanguage,
  ): Observable<{ description?: string }> {
    return this.http.get<{ description?: string }>(`${this.address}/${productNumber}/description`, {
      params: { language },
    });
  }

  getFavoriteMedicaments(): Observable<Medicament[]> {
    return this.http.get<Medicament[]>(`${this.favoritesAddress}/favorites`);
  }

  addFavoriteMedicament(productNumber: number): Observable<unknown> {
    return this.http.post(`${this.favoritesAddress}/${productNumber}/favorites`, null).pipe(askAgain());
  }

  removeFavoriteMedicament(productNumber: number): Observable<unknown> {
    return this.http.delete(`${this.favoritesAddress}/${productNumber}/favorites`).pipe(askAgain());
  }
}

/** The keys that are on, with commas between them. */
const serializeMedicamentsFilter = (filter: MedicamentsFilter): string =>
  Object.entries(filter)
    .filter(([, isOn]) => isOn)
    .map(([key]) => key)
    .join();
