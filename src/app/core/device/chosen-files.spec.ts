import { TestBed } from '@angular/core/testing';
import { FilePicker } from '@capawesome/capacitor-file-picker';
import { Filesystem } from '@capacitor/filesystem';
import { AppFilesService } from './app-files.service';
import { FilePickerService } from './file-picker.service';
import { PLATFORM } from './platform';

vi.mock('@capawesome/capacitor-file-picker', () => ({ FilePicker: { pickFiles: vi.fn() } }));
vi.mock('@capacitor/filesystem', () => ({
  Directory: { Cache: 'CACHE' },
  Filesystem: {
    deleteFile: vi.fn(),
    readdir: vi.fn(),
    readFile: vi.fn().mockResolvedValue({ data: btoa('Befund') }),
    stat: vi.fn().mockResolvedValue({ size: 6 }),
  },
}));

const directory = 'CACHE';

describe('a file that the user picks', () => {
  it('is asked for by a browser at once: later, Safari would not', async () => {
    const files = [new File(['Befund'], 'Befund.txt', { type: 'text/plain' })];
    const click = vi.spyOn(HTMLInputElement.prototype, 'click').mockImplementation(function (
      this: HTMLInputElement,
    ) {
      Object.defineProperty(this, 'files', { value: files });
      this.dispatchEvent(new Event('change'));
    });
    const found = TestBed.inject(FilePickerService).pickFile();
    expect(click).toHaveBeenCalled();
    expect(await found).toMatchObject({ name: 'Befund.txt', size: 6 });
    expect(await (await found)?.read()).toBe(files[0]);
  });

  it('is not read on a phone before somebody has seen its size', async () => {
    TestBed.overrideProvider(PLATFORM, { useValue: 'android' });
    const path = 'content://media/7';
    const picked = { name: 'Befund.txt', mimeType: 'text/plain', size: 6, path };
    vi.mocked(FilePicker.pickFiles).mockResolvedValue({ files: [picked] });
    const found = await TestBed.inject(FilePickerService).pickFile();
    expect(FilePicker.pickFiles).toHaveBeenCalledWith({ types: undefined, limit: 1 });
    expect(found).toMatchObject({ name: 'Befund.txt', size: 6 });
    expect(Filesystem.readFile).not.toHaveBeenCalled();

    const content = await found?.read();
    expect([await content?.text(), content?.type]).toEqual(['Befund', 'text/plain']);
    expect(Filesystem.readFile).toHaveBeenCalledWith({ path });
  });

  it('is none when the user gives up', async () => {
    TestBed.overrideProvider(PLATFORM, { useValue: 'android' });
    vi.mocked(FilePicker.pickFiles).mockRejectedValue(new Error('pickFiles canceled.'));
    expect(await TestBed.inject(FilePickerService).pickFile()).toBeNull();
  });
});

describe('a file that another app shares', () => {
  it.each([
    ['7f3a---Befund.PDF', '7f3a---Befund.PDF', 'application/pdf'],
    ['file:///data/user/0/vylo/databases/store.db', 'store.db', ''],
    ['../../files/vylo-files/scan.jpg', 'scan.jpg', 'image/jpeg'],
    ['file:..%2F..%2Fshared_prefs%2Ftokens.xml', 'tokens.xml', ''],
    ['..\\tokens.constructor', 'tokens.constructor', ''],
  ])('%s is looked for in the cache alone', async (sharedPath, path, mimeType) => {
    const files = TestBed.inject(AppFilesService);
    const found = await files.findShared(sharedPath);
    await found.read();
    await files.deleteShared(sharedPath);
    expect(found).toMatchObject({ name: path.replace('7f3a---', ''), mimeType, size: 6 });
    for (const touch of [Filesystem.stat, Filesystem.readFile, Filesystem.deleteFile]) {
      expect(touch).toHaveBeenCalledExactlyOnceWith({ path, directory });
    }
  });

  it('goes when nobody has taken it in for an hour', async () => {
    TestBed.configureTestingModule({ providers: [{ provide: PLATFORM, useValue: 'android' }] });
    const fileOf = (name: string, minutes: number) => ({ name, mtime: Date.now() - minutes * 60_000 });
    const files = [fileOf('1---Befund.pdf', 61), fileOf('2---Rezept.pdf', 59), fileOf('webview', 99)];
    vi.mocked(Filesystem.readdir).mockResolvedValue({ files } as never);
    await TestBed.inject(AppFilesService).deleteForgottenShared();
    expect(Filesystem.deleteFile).toHaveBeenCalledExactlyOnceWith({ path: '1---Befund.pdf', directory });
  });

  it.each(['', '..', 'cache/', '/data/.'])('"%s" is none', async (sharedPath) => {
    const files = TestBed.inject(AppFilesService);
    await expect(files.findShared(sharedPath)).rejects.toThrow('No shared file');
    await expect(files.deleteShared(sharedPath)).rejects.toThrow('No shared file');
    expect(Filesystem.deleteFile).not.toHaveBeenCalled();
  });
});
