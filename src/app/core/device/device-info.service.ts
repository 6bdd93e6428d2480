import { Injectable } from '@angular/core';
import type { DeviceInfo } from '@capacitor/device';

@Injectable({ providedIn: 'root' })
export class DeviceInfoService {
  /** Model, system and web view; in a browser what it says of itself. */
  async read(): Promise<DeviceInfo> {
    const { Device } = await import('@capacitor/device');
    return Device.getInfo();
  }
}
