import { Injectable, inject } from '@angular/core';
import { fromBase64 } from './base64';
import { FileConstants } from './file-constants';
import { toFileName } from './file-name';
import { PLATFORM } from './platform';
import type { UnreadFile } from './unread-file';

/** "Cache" is emptied whenever the user returns to the app, "Data" at its next start; both at a logout. */
export type AppFolder = 'Cache' | 'Data';

const path = FileConstants.APP_FILES_DIRECTORY;

/** Stands between the name of a shared file and what the phone puts before it, so that no two are called the same. */
const SHARED_MARK = '---';

/** Milliseconds that somebody may need for a login before a shared file finds its place. */
const SHARED_FILE_WAITS = 60 * 60_000;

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

  /**
   * What another app shared lies in the phone's cache. Any web page can make up a link that names such a file:
   * only the last part of its path counts, so that nothing else can be reached. Without a known type it has none.
   */
  async findShared(sharedPath: string): Promise<UnreadFile> {
    const name = lastPartOf(sharedPath);
    const mimeType = contentTypeOf(name);
    const { Directory, Filesystem } = await import('@capacitor/filesystem');
    const file = { path: name, directory: Directory.Cache };
    const { size } = await Filesystem.stat(file);
    const read = async () => fromBase64(String((await Filesystem.readFile(file)).data), mimeType);
    return { name: name.split(SHARED_MARK).at(-1) ?? '', mimeType, size, read };
  }

  async deleteShared(sharedPath: string): Promise<void> {
    const { Directory, Filesystem } = await import('@capacitor/filesystem');
    await Filesystem.deleteFile({ path: lastPartOf(sharedPath), directory: Directory.Cache });
  }

  /** Whoever shared them has thought better of it. */
  async deleteForgottenShared(): Promise<void> {
    if (!this.isNative) return;
    const { Directory, Filesystem } = await import('@capacitor/filesystem');
    const { files } = await Filesystem.readdir({ path: '', directory: Directory.Cache });
    const isForgotten = ({ name, mtime }: { name: string; mtime: number }) =>
      name.includes(SHARED_MARK) && mtime < Date.now() - SHARED_FILE_WAITS;
    await Promise.all(files.filter(isForgotten).map(({ name }) => this.deleteShared(name)));
  }
}

function lastPartOf(sharedPath: string): string {
  const name = sharedPath.split(/[/\\]|%2f|%5c/i).at(-1) ?? '';
  if (/^\.*$/.test(name)) throw new Error('No shared file');
  return name;
}

function contentTypeOf(name: string): string {
  const extension = name.split('.').at(-1)?.toLowerCase() ?? '';
  const types = FileConstants.CONTENT_TYPE_BY_EXTENSION;
  return Object.hasOwn(types, extension) ? (types[extension] ?? '') : '';
}

const acceptCode = (code: string) => (error: { code?: string }) => {
  if (error.code !== code) throw error;
};
