import { Injectable } from '@angular/core';

/** Reads text from pictures, on the phone itself. Phones only: elsewhere it rejects. */
@Injectable({ providedIn: 'root' })
export class TextRecognitionService {
  /** Rotation in degrees. */
  async detectText(base64Image: string, rotation: number): Promise<string> {
    const { CapacitorPluginMlKitTextRecognition: plugin } =
      await import('@pantrist/capacitor-plugin-ml-kit-text-recognition');
    return (await plugin.detectText({ base64Image, rotation })).text;
  }
}
