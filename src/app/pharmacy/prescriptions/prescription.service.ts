import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { environment } from '@vylo/core/settings/environment';
import type { Observable } from 'rxjs';
import type {
  HomeRedeemRequest,
  PrescriptionAddress,
  PrescriptionDeliveryOrder,
  PrescriptionPickUpOrder,
} from '../public/prescription-order';

const ADDRESS = `${environment.apiUrl}medicalstorage/prescriptions`;

/** What a refused order says in its `code`. */
export const OrderRefusal = {
  /** The prescription has been ordered before. */
  ALREADY_REDEEMED: 'ALREADY_REDEEMED',
  EXPIRED: 'EXPIRED',
  /** Not every pharmacy can read prescriptions of the app. */
  WRONG_PHARMACY: 'WRONG_PHARMACY',
} as const;

@Injectable({ providedIn: 'root' })
export class PrescriptionService {
  private readonly http = inject(HttpClient);

  sendPrescriptionDeliveryOrder(order: PrescriptionDeliveryOrder): Observable<unknown> {
    return this.post(order.prescriptionId, 'home-redeem', toHomeRedeemRequest(order));
  }

  sendPrescriptionPickupOrder({ prescriptionId, pharmacyId }: PrescriptionPickUpOrder): Observable<unknown> {
    return this.post(prescriptionId, 'pharmacy-redeem', { pharmacyId });
  }

  markPrescriptionAsRead(id: string): Observable<unknown> {
    return this.post(id, 'mark-as-read', {});
  }

  private post(id: string, what: string, body: object): Observable<unknown> {
    return this.http.post(`${ADDRESS}/${encodeURIComponent(id)}/${what}`, body);
  }
}

const toHomeRedeemRequest = ({
  pharmacyId,
  billingAddress,
  deliveryAddress,
  pharmacyQuestions,
}: PrescriptionDeliveryOrder): HomeRedeemRequest => ({
  pharmacyId,
  // Whoever wants that changes the profile itself.
  saveToProfile: false,
  deliveryFullName: { name: deliveryAddress.firstName, surname: deliveryAddress.lastName },
  homeAddress: toRequestAddress(billingAddress),
  deliveryAddress: toRequestAddress(deliveryAddress),
  pharmacyQuestions,
});

const toRequestAddress = ({ street, city, zipCode }: PrescriptionAddress) => ({
  address: street,
  city,
  postalCode: zipCode,
  country: '' as const,
  state: '' as const,
});
