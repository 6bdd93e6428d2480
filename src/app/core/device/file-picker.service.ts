import { Injectable, inject } from '@angular/core';
import type { PickedFile } from '@capawesome/capacitor-file-picker';
import { askForFiles } from './ask-for-files';
import { fromBase64 } from './base64';
import { PLATFORM } from './platform';
import type { UnreadFile } from './unread-file';

export type { PickedFile };

@Injectable({ providedIn: 'root' })
export class FilePickerService {
  private readonly isNative = inject(PLATFORM) !== 'web';

  /** One file of the given MIME types; null when the user gave up. */
  async pickFile(types?: string[]): Promise<UnreadFile | null> {
    if (!this.isNative) {
      const [file] = await askForFiles({ accept: types?.join(',') ?? '' });
      return file ? { name: file.name, mimeType: file.type, size: file.size, read: async () => file } : null;
    }
    const { FilePicker } = await import('@capawesome/capacitor-file-picker');
    try {
      const { files } = await FilePicker.pickFiles({ types, limit: 1 });
      const [file] = files;
      return file ? toUnread(file) : null;
    } catch (error) {
      if (error instanceof Error && error.message === 'pickFiles canceled.') return null;
      throw error;
    }
  }
}

export const toUnread = (file: PickedFile): UnreadFile => {
  const { name, mimeType, size } = file;
  return { name, mimeType, size, read: () => read(file) };
};

/** A browser hands over the file itself, a phone says where it lies. */
async function read({ blob, path = '', mimeType }: PickedFile): Promise<Blob> {
  if (blob) return blob;
  const { Filesystem } = await import('@capacitor/filesystem');
  const { data } = await Filesystem.readFile({ path });
  return fromBase64(String(data), mimeType);
}
