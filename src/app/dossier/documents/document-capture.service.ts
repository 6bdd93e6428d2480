import { Injectable, inject } from '@angular/core';
import { AppFilesService } from '@vylo/core/device/app-files.service';
import { fromBase64 } from '@vylo/core/device/base64';
import { CameraService, type GalleryPhoto, type Photo } from '@vylo/core/device/camera.service';
import { DocumentScannerService } from '@vylo/core/device/document-scanner.service';
import { FileConstants } from '@vylo/core/device/file-constants';
import { FilePickerService, type PickedFile, toUnread } from '@vylo/core/device/file-picker.service';
import { pdfOfPictures } from '@vylo/core/device/pdf';
import { toSmallJpeg } from '@vylo/core/device/to-jpeg';
import type { UnreadFile } from '@vylo/core/device/unread-file';
import { logger } from '@vylo/core/logger/logger';
import { LoadingOverlayService } from '@vylo/core/modals/loading-overlay.service';
import { environment } from '@vylo/core/settings/environment';
import { injectTexts } from '@vylo/core/texts/texts';
import {
  MedicalDocumentErrorCode,
  type MedicalDocumentFileType,
  type UploadFlow,
} from '@vylo/dossier/public/upload-flow';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import { firstValueFrom } from 'rxjs';
import { CaptureError } from './capture-error';
import { type CapturedFile, toDocumentName } from './captured-file';

const { maxFileSize } = environment.dossier.upload;
const { MimeType, PickerFileType } = FileConstants;

/** A page stays readable, and a phone's best camera makes no file that nobody takes. */
const PICTURE = { quality: 85, width: 3000, height: 3000 } as const;
/** What a PDF may hold besides its pages. */
const PDF_SHARE = 0.05;

type Picture = Pick<Photo | GalleryPhoto, 'webPath' | 'path' | 'format'>;

/** What the phone's camera, photo library or files would have answered. */
export interface RestoredChoice extends Partial<Photo> {
  photos?: GalleryPhoto[];
  files?: PickedFile[];
}

/** Gets the file of a new document from where the user has it. */
@Injectable({ providedIn: 'root' })
export class DocumentCaptureService {
  private readonly appFiles = inject(AppFilesService);
  private readonly camera = inject(CameraService);
  private readonly overlay = inject(LoadingOverlayService);
  private readonly picker = inject(FilePickerService);
  private readonly questions = inject(ModalHelperService);
  private readonly scanner = inject(DocumentScannerService);
  private readonly texts = injectTexts();

  /** Null when the user thinks better of it, or was told that the phone does not allow it. */
  async capture({ fileType, fileShareUrl = '' }: UploadFlow): Promise<CapturedFile | null> {
    if (!(await this.isAllowed(fileType))) return null;
    switch (fileType) {
      case 'CAMERA':
        return this.takePhoto();
      case 'IMAGE':
        return this.pickPicture();
      case 'DOCUMENT':
        return this.pickFile();
      case 'STRUCTURED':
        return this.pickFile(PickerFileType.STRUCTURED.split(','));
      case 'SCAN':
        return this.scan();
      case 'SHARE':
        return this.takeShared(fileShareUrl);
    }
  }

  /** Leaves nothing of it on the phone: nobody knows yet who will see it. */
  async takeRestored({ photos, files, ...photo }: RestoredChoice): Promise<CapturedFile | null> {
    if (files?.[0]) return readFile(toUnread(files[0]));
    const { format = 'jpeg', base64String } = photo;
    const webPath = base64String ? `data:image/${format};base64,${base64String}` : photo.webPath;
    const picture = photos?.[0] ?? { ...photo, format, webPath };
    return picture.webPath ? this.takeOver(picture) : null;
  }

  /** Asks once: on some phones a second no is final. */
  private async isAllowed(fileType: MedicalDocumentFileType): Promise<boolean> {
    if (fileType !== 'CAMERA' && fileType !== 'SCAN' && fileType !== 'IMAGE') return true;
    const [known$, answer$] =
      fileType === 'IMAGE'
        ? [this.camera.getPhotosPermission(), this.camera.requestPhotosPermission()]
        : [this.camera.getCameraPermission(), this.camera.requestCameraPermission()];
    const known = await firstValueFrom(known$);
    const answer = known.startsWith('prompt') ? await firstValueFrom(answer$) : known;
    const isAllowed = answer === 'granted' || answer === 'limited';
    if (!isAllowed) this.questions.showPermissionSettings(fileType);
    return isAllowed;
  }

  private async takePhoto(): Promise<CapturedFile | null> {
    const { status, photo } = await this.camera.getPhoto({ ...PICTURE, source: 'CAMERA', resultType: 'uri' });
    if (status === 'ERROR') throw new Error('The camera has failed');
    return photo && this.takeOver(photo);
  }

  private async pickPicture(): Promise<CapturedFile | null> {
    const options = { ...PICTURE, presentationStyle: 'fullscreen', limit: 1 } as const;
    const { status, photos } = await this.camera.pickImages(options);
    if (status === 'ERROR') throw new Error('The photo library has failed');
    const [photo] = photos;
    return photo ? this.takeOver(photo) : null;
  }

  /** The phone has made a copy for the app, also of a picture from the library. */
  private async takeOver(photo: Picture): Promise<CapturedFile> {
    try {
      return await this.readPicture(photo);
    } finally {
      await this.camera
        .deletePhoto(photo)
        .catch((error: unknown) => logger.error('Can not delete a cached picture', error));
    }
  }

  /** A browser does not tell what a picture is called. */
  private async readPicture({ webPath = '', path, format }: Picture): Promise<CapturedFile> {
    const picture = refuseEmpty(await (await fetch(webPath)).blob());
    const fileName = path?.split('/').at(-1) ?? '';
    const name = toDocumentName(fileName);
    if (picture.size <= maxFileSize) {
      const blob = picture.slice(0, picture.size, picture.type || `image/${format}`);
      return { blob, fileName: fileName || `photo.${format}`, name };
    }
    const blob = await this.whileBusy(() => toSmallJpeg(picture, maxFileSize)).catch((error: unknown) => {
      logger.error('Image exceeds maximum canvas size', error);
      throw new CaptureError(MedicalDocumentErrorCode.MAX_CANVAS_SIZE);
    });
    return { blob, fileName: 'photo.jpg', name };
  }

  private async pickFile(types?: string[]): Promise<CapturedFile | null> {
    const file = await this.picker.pickFile(types);
    return file && readFile(file);
  }

  private async takeShared(path: string): Promise<CapturedFile> {
    const file = await this.appFiles.findShared(path);
    if (!file.mimeType) throw new CaptureError(MedicalDocumentErrorCode.INVALID_CONTENT_TYPE);
    const shared = await readFile(file);
    await this.appFiles
      .deleteShared(path)
      .catch((error: unknown) => logger.error(`Can not delete temporary shared file: ${path}`, error));
    return shared;
  }

  private async scan(): Promise<CapturedFile | null> {
    const pages = await this.scanner.scanDocument();
    if (!pages) return null;
    const blob = await this.whileBusy(() => toPdf(pages));
    if (blob.size > maxFileSize) throw new CaptureError(MedicalDocumentErrorCode.EXCEEDED_FILE_SIZE);
    return { blob, name: '' };
  }

  private async whileBusy<Result>(work: () => Promise<Result>): Promise<Result> {
    await this.overlay.show({ message: this.texts().common.messages.loading });
    try {
      return await work();
    } finally {
      await this.overlay.hideSilently();
    }
  }
}

async function readFile({ name, size, read }: UnreadFile): Promise<CapturedFile> {
  if (size > maxFileSize) throw new CaptureError(MedicalDocumentErrorCode.EXCEEDED_FILE_SIZE);
  const blob = refuseEmpty(await read());
  return { blob, fileName: name, name: toDocumentName(name) };
}

/** Nobody could open it again. */
function refuseEmpty(file: Blob): Blob {
  if (file.size === 0) throw new CaptureError(MedicalDocumentErrorCode.INVALID_CONTENT_TYPE);
  return file;
}

/** Each page gets the same share of what a document may weigh. */
async function toPdf(pages: readonly string[]): Promise<Blob> {
  const maxPageSize = (maxFileSize * (1 - PDF_SHARE)) / pages.length;
  const jpegs: Uint8Array[] = [];
  for (const page of pages) {
    const scanned = fromBase64(page.split(',')[1] ?? '', 'image/jpeg');
    const jpeg = scanned.size > maxPageSize ? await toSmallJpeg(scanned, maxPageSize) : scanned;
    jpegs.push(new Uint8Array(await jpeg.arrayBuffer()));
  }
  return new Blob([pdfOfPictures(jpegs)], { type: MimeType.PDF });
}
