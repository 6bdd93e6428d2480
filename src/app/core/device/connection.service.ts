import { Injectable, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { setConnectionStatusOffline, setConnectionStatusOnline } from '@vylo/core/store/core.actions';

/** Tells the store whether the device is online. */
@Injectable({ providedIn: 'root' })
export class ConnectionService {
  private readonly store = inject(Store);
  private isOnline: boolean | undefined;

  async initConnectionListener(): Promise<void> {
    await this.dispatchCurrentNetworkState();
    const { Network } = await import('@capacitor/network');
    await Network.addListener('networkStatusChange', ({ connected }) => this.tell(connected));
  }

  async dispatchCurrentNetworkState(): Promise<void> {
    const { Network } = await import('@capacitor/network');
    this.tell((await Network.getStatus()).connected);
  }

  /** Android speaks up whenever the signal gets stronger or weaker. */
  private tell(isOnline: boolean): void {
    if (isOnline === this.isOnline) return;
    this.isOnline = isOnline;
    this.store.dispatch(isOnline ? setConnectionStatusOnline() : setConnectionStatusOffline());
  }
}
