import { Injectable } from '@angular/core';

/** Photographs paper and straightens it. Phones only: elsewhere it rejects. */
@Injectable({ providedIn: 'root' })
export class DocumentScannerService {
  /** The pages as data addresses, or as paths of files; null when the user gave up. */
  async scanDocument(responseType: 'base64' | 'imageFilePath' = 'base64'): Promise<string[] | null> {
    const { DocumentScanner, ResponseType } = await import('@capgo/capacitor-document-scanner');
    const { status, scannedImages } = await DocumentScanner.scanDocument({
      croppedImageQuality: 80,
      letUserAdjustCrop: true,
      maxNumDocuments: 10,
      responseType: responseType === 'base64' ? ResponseType.Base64 : ResponseType.ImageFilePath,
    });
    if (status === 'cancel' || !scannedImages?.length) return null;
    return responseType === 'base64'
      ? scannedImages.map((image) => `data:image/jpeg;base64,${image}`)
      : scannedImages;
  }
}
