import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { environment } from '@vylo/core/settings/environment';
import type { Observable } from 'rxjs';
import { getInsurer } from './insurer-lookup';
import type { BasicInsurance } from './user-profile';
import type { VavurLoadResult } from './vavur';

@Injectable({ providedIn: 'root' })
export class BasicInsuranceService {
  private readonly http = inject(HttpClient);
  private readonly url = `${environment.apiUrl}profile/basic-insurance`;

  /** Looks up what the card registry knows about the stored insurer, card number and birth date. */
  loadFromExternal(): Observable<VavurLoadResult> {
    return this.http.get<VavurLoadResult>(`${this.url}/load`);
  }

  loadFromProfile(): Observable<BasicInsurance> {
    return this.http.get<BasicInsurance>(this.url);
  }

  save(insurance: BasicInsurance): Observable<BasicInsurance> {
    return this.http.put<BasicInsurance>(this.url, withFophId(insurance));
  }

  savePartial(changes: Partial<BasicInsurance>): Observable<BasicInsurance> {
    return this.http.patch<BasicInsurance>(this.url, withFophId(changes));
  }

  delete(): Observable<BasicInsurance> {
    return this.http.delete<BasicInsurance>(this.url);
  }
}

/** Left out of the request when no known insurer is named. */
const withFophId = (insurance: Partial<BasicInsurance>): Partial<BasicInsurance> => ({
  ...insurance,
  fophId: getInsurer(insurance.insurerId)?.fophId,
});
