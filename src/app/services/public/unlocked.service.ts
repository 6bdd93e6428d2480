import { Injectable, signal } from '@angular/core';

/** An element that stands for a service. */
export interface GuardedElement {
  service: string;
  /** Tells it from others for the same service. */
  item?: string;
}

/** Remembers what somebody wanted who had to leave the app for it, such as for a login. */
@Injectable({ providedIn: 'root' })
export class UnlockedService {
  /** The last one whose tap had to give way to missing steps. */
  stopped: GuardedElement | undefined;
  /** Set once nothing is missing any more: it carries on with what the tap was for. */
  readonly element = signal<GuardedElement | undefined>(undefined);
}
