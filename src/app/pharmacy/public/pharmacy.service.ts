import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { askAgain } from '@vylo/core/request/ask-again';
import { environment } from '@vylo/core/settings/environment';
import type { Observable } from 'rxjs';
import type { Pharmacy, PharmacySearchResponse } from './pharmacy';
import { PharmacyDeliveryType, type PharmacySearchParams } from './pharmacy-search';

const ADDRESS = `${environment.apiUrl}healthprovider/pharmacies`;
const addressOf = (id: string, part: 'details' | 'favorites') =>
  `${ADDRESS}/${encodeURIComponent(id)}/${part}`;

@Injectable({ providedIn: 'root' })
export class PharmacyService {
  private readonly http = inject(HttpClient);

  getPharmacies({ page, size, ...criteria }: PharmacySearchParams): Observable<PharmacySearchResponse> {
    return this.http.post<PharmacySearchResponse>(`${ADDRESS}/search`, criteria, { params: { page, size } });
  }

  /** Only those where what a prescription names can be ordered and picked up. */
  getClickAndCollectPharmacies(params: PharmacySearchParams): Observable<PharmacySearchResponse> {
    return this.getPharmacies({ ...params, deliveryTypes: [PharmacyDeliveryType.CLICK_AND_COLLECT] });
  }

  /** With its free slots. */
  getPharmacyDetails(id: string): Observable<Pharmacy> {
    return this.http.get<Pharmacy>(addressOf(id, 'details'));
  }

  getMyPharmacies(): Observable<Pharmacy[]> {
    return this.http.get<Pharmacy[]>(`${ADDRESS}/favorites`);
  }

  addFavoritePharmacy(id: string): Observable<unknown> {
    return this.http.post(addressOf(id, 'favorites'), null).pipe(askAgain());
  }

  removeFavoritePharmacy(id: string): Observable<unknown> {
    return this.http.delete(addressOf(id, 'favorites')).pipe(askAgain());
  }
}
