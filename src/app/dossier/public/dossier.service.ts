import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { askAgain } from '@vylo/core/request/ask-again';
import { environment } from '@vylo/core/settings/environment';
import { type Observable, of } from 'rxjs';
import type { DossierItemList, DossierItemOf } from './dossier-item';
import { DossierItemType } from './dossier-item-type';
import type { PersonalLabel } from './personal-label';

const ADDRESS = `${environment.apiUrl}content/dossier`;

@Injectable({ providedIn: 'root' })
export class DossierService {
  private readonly http = inject(HttpClient);

  /** Guests see the entry that explains the dossier; nobody keeps anything for them. */
  getItems(isPreview: boolean): Observable<DossierItemList> {
    if (isPreview) return of({ items: [introduction()], notAllItemsLoaded: false });
    return this.http.get<DossierItemList>(ADDRESS);
  }

  /** From then on the entry has these labels and no others. */
  assignLabels(itemId: string, labels: PersonalLabel[]): Observable<unknown> {
    return this.http.put(`${ADDRESS}/${encodeURIComponent(itemId)}/labels`, labels).pipe(askAgain());
  }

  /** The entry that explains the dossier. */
  addEducationDossierItem(): Observable<{ id: string }> {
    return this.http.post<{ id: string }>(`${ADDRESS}/education`, null);
  }

  deleteEducationDossierItem(id: string): Observable<unknown> {
    return this.http.delete(`${ADDRESS}/education/${encodeURIComponent(id)}`);
  }

  setDossierEducationItemRead(id: string): Observable<unknown> {
    return this.http.post(`${ADDRESS}/education/${encodeURIComponent(id)}/read`, null);
  }
}

const introduction = (): DossierItemOf<'EDUCATION'> => ({
  id: 'introduction',
  type: DossierItemType.EDUCATION,
  dateTime: new Date().toISOString(),
  labels: [],
  read: true,
});
