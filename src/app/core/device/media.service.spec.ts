import { TestBed } from '@angular/core/testing';
import { FileOpener } from '@capacitor-community/file-opener';
import { Filesystem } from '@capacitor/filesystem';
import { ActionSheetService } from '@vylo/core/modals/action-sheet.service';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { firstValueFrom, lastValueFrom, of } from 'rxjs';
import { TEXTS, setUpApp } from '../../../testing/app';
import { MediaService } from './media.service';
import { PLATFORM } from './platform';

vi.mock('@capacitor-community/file-opener', () => ({ FileOpener: { open: vi.fn() } }));
vi.mock('@capacitor/filesystem', () => ({
  Directory: { Cache: 'CACHE', Data: 'DATA' },
  Filesystem: { writeFile: vi.fn().mockResolvedValue({ uri: 'file:///cache/befund.pdf' }) },
}));

const base64 = btoa('Befund');

describe('files on a phone', () => {
  it('are written to the app’s own folder, whatever their name, and opened', async () => {
    setUpApp([{ provide: PLATFORM, useValue: 'android' }]);
    await firstValueFrom(
      TestBed.inject(MediaService).previewContent(base64, '../Befund 1/2.pdf', 'application/pdf'),
    );
    expect(Filesystem.writeFile).toHaveBeenCalledWith({
      path: 'vylo-files/_Befund 1_2.pdf',
      directory: 'CACHE',
      data: base64,
      recursive: true,
    });
    expect(FileOpener.open).toHaveBeenCalledWith({
      filePath: 'file:///cache/befund.pdf',
      contentType: 'application/pdf',
      openWithDefault: true,
    });
  });
});

describe('a phone that cannot show a file', () => {
  const notifyError = vi.fn();
  const { noAppForFile, noCalendar, phoneFull } = TEXTS.common.error;
  const noApp = { code: '8' };

  it.each([
    { what: 'a document without an app', opening: noApp, says: noAppForFile },
    { what: 'an appointment without a calendar', isAppointment: true, opening: noApp, says: noCalendar },
    { what: 'a document without room', writing: { code: 'OS-PLUG-FILE-0013' }, says: phoneFull },
    { what: 'a document for another reason', opening: { code: '9' }, says: undefined },
  ])('says what is missing: $what', async ({ isAppointment, opening, writing, says }) => {
    notifyError.mockClear();
    setUpApp([
      { provide: PLATFORM, useValue: 'android' },
      { provide: NotifyService, useValue: { notifyError } },
    ]);
    if (opening) vi.mocked(FileOpener.open).mockRejectedValueOnce(opening);
    if (writing) vi.mocked(Filesystem.writeFile).mockRejectedValueOnce(writing);
    const media = TestBed.inject(MediaService);
    const shown$ = isAppointment
      ? media.openFileFromContent('BEGIN', 'a.ics', 'text/calendar', true)
      : media.previewContent(base64, 'a.pdf', 'application/pdf');
    const end = lastValueFrom(shown$, { defaultValue: 'told' });
    await (says ? expect(end).resolves.toBe('told') : expect(end).rejects.toBe(opening));
    expect(notifyError.mock.calls).toEqual(says ? [[says]] : []);
  });
});

describe('files in a browser', () => {
  const createObjectURL = vi.fn<(file: Blob) => string>(() => 'blob:file');
  const revokeObjectURL = vi.fn();
  const click = vi.spyOn(HTMLAnchorElement.prototype, 'click').mockReturnValue();

  it.each([
    { type: 'application/pdf', mayOpen: [true], isDownloaded: false },
    // Safari wants another tap, for which the sheet asks.
    { type: 'application/pdf', mayOpen: [false, true], isDownloaded: false },
    { type: 'application/pdf', mayOpen: [false, false], isDownloaded: true },
    { type: 'text/html', mayOpen: [], isDownloaded: true },
    { type: 'image/svg+xml', mayOpen: [], isDownloaded: true },
  ])('of type $type are downloaded: $isDownloaded', async ({ type, mayOpen, isDownloaded }) => {
    const openForResult = vi.fn(() => of({ role: 'view' }));
    setUpApp([{ provide: ActionSheetService, useValue: { openForResult } }]);
    Object.assign(URL, { createObjectURL, revokeObjectURL });
    click.mockClear();
    // Other tests close it.
    const tab = { close: () => undefined } as Window;
    const open = vi.spyOn(window, 'open').mockReset();
    mayOpen.forEach((isAllowed) => open.mockReturnValueOnce(isAllowed ? tab : null));
    const content = new TextEncoder().encode('Befund');
    await firstValueFrom(TestBed.inject(MediaService).previewBinaryContent(content, 'Befund', type));

    expect(open).toHaveBeenCalledTimes(mayOpen.length);
    expect(click).toHaveBeenCalledTimes(isDownloaded ? 1 : 0);
    expect(await createObjectURL.mock.lastCall?.[0].text()).toBe('Befund');
  });
});
