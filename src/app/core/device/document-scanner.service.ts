import { Injectable, inject } from '@angular/core';
import { CameraService } from './camera.service';
import { PLATFORM } from './platform';
import { toJpeg } from './to-jpeg';

const MAX_PAGES = 10;

/** Photographs paper and straightens it. A browser asks for pictures that were taken before. */
@Injectable({ providedIn: 'root' })
export class DocumentScannerService {
  private readonly platform = inject(PLATFORM);
  private readonly camera = inject(CameraService);

  /** The pages as data addresses of JPEG pictures, or as paths of files; null when the user gave up. */
  async scanDocument(responseType: 'base64' | 'imageFilePath' = 'base64'): Promise<string[] | null> {
    if (this.platform === 'web') return this.pickPages(responseType);
    const { DocumentScanner, ResponseType } = await import('@capgo/capacitor-document-scanner');
    const { status, scannedImages } = await DocumentScanner.scanDocument({
      croppedImageQuality: 80,
      // Either would have the plugin reach into Apple's own scanner.
      letUserAdjustCrop: false,
      maxNumDocuments: this.platform === 'android' ? MAX_PAGES : undefined,
      responseType: responseType === 'base64' ? ResponseType.Base64 : ResponseType.ImageFilePath,
    });
    if (status === 'cancel' || !scannedImages?.length) return null;
    return responseType === 'base64'
      ? scannedImages.map((image) => `data:image/jpeg;base64,${image}`)
      : scannedImages;
  }

  private async pickPages(responseType: 'base64' | 'imageFilePath'): Promise<string[] | null> {
    const { status, photos } = await this.camera.pickImages({});
    if (status === 'ERROR') throw new Error('No pictures to scan');
    const pages: string[] = [];
    // One after another: each fills the memory with its pixels.
    for (const { webPath } of photos) {
      pages.push(responseType === 'base64' ? await toJpeg(webPath) : webPath);
    }
    return pages.length > 0 ? pages : null;
  }
}
