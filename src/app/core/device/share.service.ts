import { Injectable, inject } from '@angular/core';
import { download } from './browser-files';
import { PLATFORM } from './platform';

@Injectable({ providedIn: 'root' })
export class ShareService {
  private readonly platform = inject(PLATFORM);

  /** Hands a file to another app; rejects when the user closes the sheet. A browser downloads it. */
  async shareFile(address: string, fileName: string, title: string): Promise<void> {
    if (this.platform === 'web') return download(address, fileName);
    const { Share } = await import('@capacitor/share');
    // An iPhone would share the text as a second item beside the file.
    const texts = this.platform === 'ios' ? {} : { text: fileName, dialogTitle: fileName };
    await Share.share({ title, url: address, ...texts });
  }
}
