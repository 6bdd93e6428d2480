import { Injectable, inject } from '@angular/core';
import { ActionSheetService } from '@vylo/core/modals/action-sheet.service';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { EMPTY, type MonoTypeOperatorFunction, Observable, defer } from 'rxjs';
import { catchError, filter } from 'rxjs/operators';
import { type AppFolder, AppFilesService } from './app-files.service';
import { fromBase64, toBase64 } from './base64';
import { browserAddress, download, mayBeShown, showInTab } from './browser-files';
import { FileConstants } from './file-constants';
import { PLATFORM } from './platform';

export interface FetchedImage {
  isDefaultImage: boolean;
  imageUrl: string;
}

/** What another try does not help with, as the plugins call it. */
const NO_APP = '8';
const NOT_WRITTEN = 'OS-PLUG-FILE-0013';

/**
 * Shows files to the user and hands them to other apps; a browser opens a tab or downloads. What the phone lacks for it
 * is said here, and then nothing follows.
 */
@Injectable({ providedIn: 'root' })
export class MediaService {
  private readonly isNative = inject(PLATFORM) !== 'web';
  private readonly files = inject(AppFilesService);
  private readonly notify = inject(NotifyService);
  private readonly sheets = inject(ActionSheetService);
  private readonly texts = injectTexts();

  previewContent(base64: string, fileName: string, mimeType: string): Observable<void> {
    return defer(() => this.open('Cache', base64, fileName, mimeType)).pipe(this.sayWhatIsMissing());
  }

  previewBinaryContent(content: BlobPart, fileName: string, mimeType: string): Observable<void> {
    return defer(async () => this.open('Cache', await toBase64(content), fileName, mimeType)).pipe(
      this.sayWhatIsMissing(),
    );
  }

  /** The other app reads the file when it likes, so it outlasts the return to this one. */
  openFileFromContent(
    text: string,
    fileName: string,
    mimeType: string,
    openWithDefault: boolean,
  ): Observable<void> {
    return defer(async () =>
      this.open('Data', await toBase64(text), fileName, mimeType, openWithDefault),
    ).pipe(this.sayWhatIsMissing(mimeType));
  }

  /** Gives the address for the share sheet. */
  saveInCacheDirectory(base64: string, fileName: string, contentType: string): Observable<string> {
    return defer(async () =>
      this.isNative
        ? this.files.write('Cache', fileName, base64)
        : browserAddress(fromBase64(base64, contentType)),
    ).pipe(this.sayWhatIsMissing());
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

  private sayWhatIsMissing<T>(mimeType?: string): MonoTypeOperatorFunction<T> {
    return catchError((error: { code?: string }) => {
      const { noAppForFile, noCalendar, phoneFull } = this.texts().common.error;
      const noApp = mimeType === FileConstants.MimeType.ICS ? noCalendar : noAppForFile;
      const reason = { [NO_APP]: noApp, [NOT_WRITTEN]: phoneFull }[error.code ?? ''];
      if (!reason) throw error;
      void this.notify.notifyError(reason);
      return EMPTY;
    });
  }

  private async open(
    folder: AppFolder,
    base64: string,
    fileName: string,
    contentType: string,
    openWithDefault = true,
  ): Promise<void> {
    if (!this.isNative) return this.showInBrowser(fromBase64(base64, contentType), fileName);
    const filePath = await this.files.write(folder, fileName, base64);
    const { FileOpener } = await import('@capacitor-community/file-opener');
    await FileOpener.open({ filePath, contentType, openWithDefault });
  }

  /** Safari opens a tab only right at a tap, and the file had to be fetched first: it takes another one. */
  private showInBrowser(file: Blob, fileName: string): void {
    if (!mayBeShown(file)) return download(browserAddress(file), fileName);
    if (showInTab(file)) return;
    const { cancel, view } = this.texts().common.actions;
    this.sheets
      .openForResult({
        id: 'file-ready',
        header: fileName,
        buttons: [
          { text: view, role: 'view' },
          { text: cancel, role: 'cancel' },
        ],
      })
      .pipe(filter(({ role }) => role === 'view' && !showInTab(file)))
      .subscribe(() => download(browserAddress(file), fileName));
  }
}
