import { Injectable } from '@angular/core';
import type { PickedFile } from '@capawesome/capacitor-file-picker';

export type { PickedFile };

@Injectable({ providedIn: 'root' })
export class FilePickerService {
  /** One file with its content, of the given MIME types; null when the user gave up. */
  async pickFile(types?: string[]): Promise<PickedFile | null> {
    const { FilePicker } = await import('@capawesome/capacitor-file-picker');
    try {
      const { files } = await FilePicker.pickFiles({ types, limit: 1, readData: true });
      return files[0] ?? null;
    } catch (error) {
      if (error instanceof Error && error.message === 'pickFiles canceled.') return null;
      throw error;
    }
  }
}
