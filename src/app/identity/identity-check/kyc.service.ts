import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { environment } from '@vylo/core/settings/environment';
import type { KycTransaction } from '@vylo/profile/public/user-profile';
import type { Observable } from 'rxjs';

@Injectable({ providedIn: 'root' })
export class KycService {
  private readonly http = inject(HttpClient);
  private readonly url = `${environment.apiUrl}profile/kyc`;

  createTransaction(): Observable<KycTransaction> {
    return this.http.post<KycTransaction>(`${this.url}/ident/transaction`, {});
  }

  getTransaction(): Observable<KycTransaction> {
    return this.http.get<KycTransaction>(`${this.url}/transaction`);
  }
}
