import { Injectable, inject } from '@angular/core';
import type {
  CameraPermissionState,
  CameraPermissionType,
  CameraResultType,
  CameraSource,
  GalleryImageOptions,
  GalleryPhoto,
  ImageOptions,
  Photo,
} from '@capacitor/camera';
import { logger } from '@vylo/core/logger/logger';
import { type Observable, defer, of } from 'rxjs';
import { askForFiles } from './ask-for-files';
import { PLATFORM } from './platform';

export type { CameraPermissionState, GalleryPhoto, Photo };

export const CameraResultStatus = {
  SUCCESS: 'SUCCESS',
  ERROR: 'ERROR',
  CANCELLED: 'CANCELLED',
  ACCESS_DENIED: 'ACCESS_DENIED',
} as const;
export type CameraResultStatus = (typeof CameraResultStatus)[keyof typeof CameraResultStatus];

type WithoutPicture = Exclude<CameraResultStatus, 'SUCCESS'>;
export type PhotoResult = { status: 'SUCCESS'; photo: Photo } | { status: WithoutPicture; photo: null };
export interface PickedImages {
  status: CameraResultStatus;
  /** Empty unless the status is SUCCESS. */
  photos: GalleryPhoto[];
}

/** The plugin's names as plain texts, so that nobody loads it only to say "CAMERA". */
export interface PhotoOptions extends Omit<ImageOptions, 'resultType' | 'source'> {
  resultType: `${CameraResultType}`;
  source?: `${CameraSource}`;
}

/** The plugin tells its outcomes apart by these texts alone. */
const OUTCOMES: Readonly<Record<string, WithoutPicture>> = {
  'User cancelled photos app': CameraResultStatus.CANCELLED,
  'No images picked': CameraResultStatus.CANCELLED,
  'User denied access to camera': CameraResultStatus.ACCESS_DENIED,
  'User denied access to photos': CameraResultStatus.ACCESS_DENIED,
};

/** Camera and photo library. A browser chooses a file instead. */
@Injectable({ providedIn: 'root' })
export class CameraService {
  private readonly isNative = inject(PLATFORM) !== 'web';

  async getPhoto(options: PhotoOptions): Promise<PhotoResult> {
    if (!this.isNative) {
      const [file] = await askForFiles({ accept: 'image/*', capture: 'environment' });
      return file
        ? { status: CameraResultStatus.SUCCESS, photo: toPhoto(file) }
        : { status: CameraResultStatus.CANCELLED, photo: null };
    }
    const { Camera } = await import('@capacitor/camera');
    try {
      const photo = await Camera.getPhoto(options as ImageOptions);
      return { status: CameraResultStatus.SUCCESS, photo };
    } catch (error) {
      return { status: outcomeOf(error, 'getPhoto'), photo: null };
    }
  }

  async pickImages(options: GalleryImageOptions): Promise<PickedImages> {
    if (!this.isNative) {
      const files = await askForFiles({ accept: 'image/*', multiple: options.limit !== 1 });
      const status = files.length > 0 ? CameraResultStatus.SUCCESS : CameraResultStatus.CANCELLED;
      return { status, photos: files.map(toPhoto) };
    }
    const { Camera } = await import('@capacitor/camera');
    try {
      const { photos } = await Camera.pickImages(options);
      return { status: CameraResultStatus.SUCCESS, photos };
    } catch (error) {
      return { status: outcomeOf(error, 'pickImages'), photos: [] };
    }
  }

  /** The phone keeps a copy of each picture that it gives to the app. */
  async deletePhoto({ path }: Pick<Photo, 'path'>): Promise<void> {
    if (!path) return;
    const { Filesystem } = await import('@capacitor/filesystem');
    await Filesystem.deleteFile({ path });
  }

  getCameraPermission(): Observable<CameraPermissionState> {
    return this.permission('camera', 'check');
  }

  getPhotosPermission(): Observable<CameraPermissionState> {
    return this.permission('photos', 'check');
  }

  requestCameraPermission(): Observable<CameraPermissionState> {
    return this.permission('camera', 'request');
  }

  requestPhotosPermission(): Observable<CameraPermissionState> {
    return this.permission('photos', 'request');
  }

  private permission(
    kind: CameraPermissionType,
    how: 'check' | 'request',
  ): Observable<CameraPermissionState> {
    if (!this.isNative) return of('granted');
    return defer(async () => {
      const { Camera } = await import('@capacitor/camera');
      const permissions =
        how === 'check'
          ? await Camera.checkPermissions()
          : await Camera.requestPermissions({ permissions: [kind] });
      return permissions[kind];
    });
  }
}

const toPhoto = (file: File) => ({
  webPath: URL.createObjectURL(file),
  format: file.type.replace(/.*\//, ''),
  saved: false,
});

function outcomeOf(error: unknown, operation: string): WithoutPicture {
  const outcome = error instanceof Error ? OUTCOMES[error.message] : undefined;
  if (!outcome) logger.error(`Camera.${operation} threw unhandled error`, error);
  return outcome ?? CameraResultStatus.ERROR;
}
