import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { environment } from '@vylo/core/settings/environment';
import { EMPTY, type Observable, of } from 'rxjs';
import { getInsurer } from './insurer-lookup';
import { isSaved } from './is-saved';
import { ProfileService } from './profile.service';
import type { BasicInsurance } from './user-profile';
import type { VavurLoadResult } from './vavur';

@Injectable({ providedIn: 'root' })
export class BasicInsuranceService {
  private readonly http = inject(HttpClient);
  private readonly profile = inject(ProfileService);
  private readonly url = `${environment.apiUrl}profile/basic-insurance`;

  /** Looks up what the card registry knows about the stored insurer, card number and birth date. */
  loadFromExternal(): Observable<VavurLoadResult> {
    return this.http.get<VavurLoadResult>(`${this.url}/load`);
  }

  loadFromProfile(): Observable<BasicInsurance> {
    return this.http.get<BasicInsurance>(this.url);
  }

  save(insurance: BasicInsurance): Observable<BasicInsurance> {
    const body = withFophId(insurance);
    return this.change(this.http.put<BasicInsurance>(this.url, body), body);
  }

  savePartial(changes: Partial<BasicInsurance>): Observable<BasicInsurance> {
    const body = withFophId(changes);
    return this.change(this.http.patch<BasicInsurance>(this.url, body), body);
  }

  delete(): Observable<BasicInsurance> {
    return this.change(this.http.delete<BasicInsurance>(this.url), { cardId: null, customerId: null });
  }

  private change(
    request$: Observable<BasicInsurance>,
    changes: Partial<BasicInsurance>,
  ): Observable<BasicInsurance> {
    return this.profile.save(request$, ({ basicInsurance }) =>
      basicInsurance && isSaved(changes, basicInsurance) ? of(basicInsurance) : EMPTY,
    );
  }
}

/** Left out of the request when no known insurer is named. */
const withFophId = (insurance: Partial<BasicInsurance>): Partial<BasicInsurance> => ({
  ...insurance,
  fophId: getInsurer(insurance.insurerId)?.fophId,
});
