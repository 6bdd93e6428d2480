import { Injectable, inject } from '@angular/core';
import { FileConstants } from './file-constants';
import { toFileName } from './file-name';
import { PLATFORM } from './platform';

/** "Cache" is emptied whenever the user returns to the app, "Data" at its next start. */
export type AppFolder = 'Cache' | 'Data';

const path = FileConstants.APP_FILES_DIRECTORY;

/** Folders of the app's own on the phone. They hold opened health documents and nothing that must last. */
@Injectable({ providedIn: 'root' })
export class AppFilesService {
  private readonly isNative = inject(PLATFORM) !== 'web';

  async createFolder(folder: AppFolder): Promise<void> {
    if (!this.isNative) return;
    const { Directory, Filesystem } = await import('@capacitor/filesystem');
    await Filesystem.mkdir({ path, directory: Directory[folder], recursive: true }).catch(
      acceptCode('OS-PLUG-FILE-0010'), // it exists
    );
  }

  async removeFolder(folder: AppFolder): Promise<void> {
    if (!this.isNative) return;
    const { Directory, Filesystem } = await import('@capacitor/filesystem');
    await Filesystem.rmdir({ path, directory: Directory[folder], recursive: true }).catch(
      acceptCode('OS-PLUG-FILE-0008'), // there is none
    );
  }

  /** Gives the file's address on the phone. */
  async write(folder: AppFolder, fileName: string, base64: string): Promise<string> {
    const { Directory, Filesystem } = await import('@capacitor/filesystem');
    const { uri } = await Filesystem.writeFile({
      path: `${path}/${toFileName(fileName)}`,
      directory: Directory[folder],
      data: base64,
      recursive: true,
    });
    return uri;
  }
}

const acceptCode = (code: string) => (error: { code?: string }) => {
  if (error.code !== code) throw error;
};
