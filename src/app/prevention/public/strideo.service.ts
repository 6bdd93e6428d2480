import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { environment } from '@vylo/core/settings/environment';
import type { Observable } from 'rxjs';

@Injectable({ providedIn: 'root' })
export class StrideoService {
  private readonly http = inject(HttpClient);

  /** By e-mail. */
  sendPromotionCode(): Observable<unknown> {
    return this.http.post(`${environment.apiUrl}strideo/send-promotion-code`, '');
  }
}
