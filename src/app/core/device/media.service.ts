import { Injectable, inject } from '@angular/core';
import { Observable, defer } from 'rxjs';
import { type AppFolder, AppFilesService } from './app-files.service';
import { fromBase64, toBase64 } from './base64';
import { browserAddress, showInBrowser } from './browser-files';
import { PLATFORM } from './platform';

export interface FetchedImage {
  isDefaultImage: boolean;
  imageUrl: string;
}

/** Shows files to the user and hands them to other apps; a browser opens a tab or downloads. */
@Injectable({ providedIn: 'root' })
export class MediaService {
  private readonly isNative = inject(PLATFORM) !== 'web';
  private readonly files = inject(AppFilesService);

  previewContent(base64: string, fileName: string, mimeType: string): Observable<void> {
    return defer(() => this.open('Cache', base64, fileName, mimeType));
  }

  previewBinaryContent(content: BlobPart, fileName: string, mimeType: string): Observable<void> {
    return defer(async () => this.open('Cache', await toBase64(content), fileName, mimeType));
  }

  /** The other app reads the file when it likes, so it outlasts the return to this one. */
  openFileFromContent(
    text: string,
    fileName: string,
    mimeType: string,
    openWithDefault: boolean,
  ): Observable<void> {
    return defer(async () => this.open('Data', await toBase64(text), fileName, mimeType, openWithDefault));
  }

  /** Gives the address for the share sheet. */
  saveInCacheDirectory(base64: string, fileName: string, contentType: string): Observable<string> {
    return defer(async () =>
      this.isNative
        ? this.files.write('Cache', fileName, base64)
        : browserAddress(fromBase64(base64, contentType)),
    );
  }

  fetchImage(imageUrl: string, defaultImage: string): Observable<FetchedImage> {
    return new Observable((subscriber) => {
      const answer = (isDefaultImage: boolean) => {
        subscriber.next({ isDefaultImage, imageUrl: isDefaultImage ? defaultImage : imageUrl });
        subscriber.complete();
      };
      if (!imageUrl) return answer(true);
      const image = new Image();
      image.onload = () => answer(false);
      image.onerror = () => answer(true);
      image.src = imageUrl;
    });
  }

  /** Only what `openFileFromContent` left there. */
  deleteContentOfDocumentDirectory(): Observable<void> {
    return defer(() => this.files.removeFolder('Data'));
  }

  private async open(
    folder: AppFolder,
    base64: string,
    fileName: string,
    contentType: string,
    openWithDefault = true,
  ): Promise<void> {
    if (!this.isNative) return showInBrowser(fromBase64(base64, contentType), fileName);
    const filePath = await this.files.write(folder, fileName, base64);
    const { FileOpener } = await import('@capacitor-community/file-opener');
    await FileOpener.open({ filePath, contentType, openWithDefault });
  }
}
