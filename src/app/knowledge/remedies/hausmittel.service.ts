import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { askAgain } from '@vylo/core/request/ask-again';
import { environment } from '@vylo/core/settings/environment';
import type { Observable } from 'rxjs';
import { map } from 'rxjs/operators';

/** Which home remedies the user has marked. */
@Injectable({ providedIn: 'root' })
export class HausmittelService {
  private readonly http = inject(HttpClient);
  private readonly address = `${environment.apiUrl}profile/remedies/favorites`;

  getFavoriteHausmittelIds(): Observable<string[]> {
    return this.http
      .get<{ remedyId: string }[]>(this.address)
      .pipe(map((favorites) => favorites.map(({ remedyId }) => remedyId)));
  }

  addFavoriteHausmittel(id: string): Observable<unknown> {
    return this.http.put(`${this.address}/${encodeURIComponent(id)}`, null).pipe(askAgain());
  }

  removeFavoriteHausmittel(id: string): Observable<unknown> {
    return this.http.delete(`${this.address}/${encodeURIComponent(id)}`).pipe(askAgain());
  }
}
