import { Injectable, signal } from '@angular/core';

/** Remembers what somebody wanted who had to leave the app for it, such as for a login. */
@Injectable({ providedIn: 'root' })
export class UnlockedService {
  /** Set once nothing is missing any more. The element that stands for the service carries on with it. */
  readonly service = signal<string | undefined>(undefined);
}
