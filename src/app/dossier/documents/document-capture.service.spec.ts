import { TestBed } from '@angular/core/testing';
import { AppFilesService } from '@vylo/core/device/app-files.service';
import { CameraService } from '@vylo/core/device/camera.service';
import { DocumentScannerService } from '@vylo/core/device/document-scanner.service';
import { FilePickerService } from '@vylo/core/device/file-picker.service';
import { LoadingOverlayService } from '@vylo/core/modals/loading-overlay.service';
import type { MedicalDocumentFileType } from '@vylo/dossier/public/upload-flow';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import { defer, of } from 'rxjs';
import { setUpApp } from '../../../testing/app';
import { toDocumentName } from './captured-file';
import { DocumentCaptureService } from './document-capture.service';

const LIMIT = 6_000_000;
const read = vi.fn(async () => new Blob(['%PDF'], { type: 'application/pdf' }));
const file = { name: 'Befund.pdf', mimeType: 'application/pdf', size: LIMIT, read };
/** The head of a JPEG of one pixel, which is all that is read. */
const page = `data:image/jpeg;base64,${btoa('\xff\xd8\xff\xc0\x00\x11\x08\x00\x01\x00\x01\x03\xff\xd9')}`;

const request = vi.fn(() => of('granted'));
const camera = {
  getCameraPermission: vi.fn(() => of('granted')),
  requestCameraPermission: () => defer(request),
  getPhotosPermission: vi.fn(() => of('limited')),
  requestPhotosPermission: vi.fn(() => of('granted')),
  getPhoto: vi.fn(),
  pickImages: vi.fn(),
  deletePhoto: vi.fn().mockResolvedValue(undefined),
};
const appFiles = { findShared: vi.fn(), deleteShared: vi.fn().mockResolvedValue(undefined) };
const pickFile = vi.fn();
const showPermissionSettings = vi.fn();

describe('the file of a new document', () => {
  beforeEach(() => {
    setUpApp([
      { provide: AppFilesService, useValue: appFiles },
      { provide: CameraService, useValue: camera },
      { provide: DocumentScannerService, useValue: { scanDocument: async () => [page, page] } },
      { provide: FilePickerService, useValue: { pickFile } },
      { provide: LoadingOverlayService, useValue: { show: vi.fn(), hideSilently: vi.fn() } },
      { provide: ModalHelperService, useValue: { showPermissionSettings } },
    ]);
  });

  const capture = (fileType: MedicalDocumentFileType, fileShareUrl?: string) =>
    TestBed.inject(DocumentCaptureService).capture({ origin: 'DOSSIER', fileType, fileShareUrl });

  it('may be as large as the limit and is not even read when it is larger', async () => {
    pickFile.mockResolvedValueOnce(file).mockResolvedValueOnce({ ...file, size: LIMIT + 1 });
    expect(await capture('DOCUMENT')).toMatchObject({ name: 'Befund.pdf', fileName: 'Befund.pdf' });
    await expect(capture('DOCUMENT')).rejects.toMatchObject({ code: 'EXCEEDED_FILE_SIZE' });
    expect(read).toHaveBeenCalledOnce();
  });

  it('is refused when there is nothing in it', async () => {
    pickFile.mockResolvedValue({ ...file, size: 0, read: async () => new Blob([]) });
    await expect(capture('DOCUMENT')).rejects.toMatchObject({ code: 'INVALID_CONTENT_TYPE' });
    camera.pickImages.mockResolvedValue({ photos: [{ webPath: 'data:image/png,', format: 'png' }] });
    await expect(capture('IMAGE')).rejects.toMatchObject({ code: 'INVALID_CONTENT_TYPE' });
  });

  it('is a PDF with a page for each that was scanned, and without a name', async () => {
    const scan = await capture('SCAN');
    expect(scan).toMatchObject({ name: '', blob: { type: 'application/pdf' } });
    expect(await scan?.blob.text()).toContain('/Count 2');
  });

  it('from another app keeps its name and loses its copy', async () => {
    appFiles.findShared.mockResolvedValue({ ...file, name: 'Befund.pdf' });
    expect(await capture('SHARE', '7f3a---Befund.pdf')).toMatchObject({ fileName: 'Befund.pdf' });
    expect(appFiles.deleteShared).toHaveBeenCalledExactlyOnceWith('7f3a---Befund.pdf');

    appFiles.findShared.mockResolvedValue({ ...file, mimeType: '' });
    await expect(capture('SHARE', 'store.db')).rejects.toMatchObject({ code: 'INVALID_CONTENT_TYPE' });
    expect(appFiles.deleteShared).toHaveBeenCalledOnce();
  });

  it.each([
    ['prompt', 'denied', 1, false],
    ['prompt-with-rationale', 'granted', 1, true],
    ['denied', 'granted', 0, false],
  ])(
    'asks a phone that says "%s" once, and takes "%s" for an answer',
    async (known, answer, asked, isTaken) => {
      camera.getCameraPermission.mockReturnValueOnce(of(known));
      request.mockReturnValue(of(answer));
      expect((await capture('SCAN')) !== null).toBe(isTaken);
      expect(request).toHaveBeenCalledTimes(asked);
      expect(showPermissionSettings).toHaveBeenCalledTimes(isTaken ? 0 : 1);
    },
  );

  it('can be one of the few pictures that the user shows to the app', async () => {
    const fetched = vi.spyOn(globalThis, 'fetch').mockResolvedValue(new Response('picture'));
    camera.pickImages.mockResolvedValue({ photos: [{ webPath: 'blob:1', format: 'png' }] });
    expect(await capture('IMAGE')).toMatchObject({ name: '', fileName: 'photo.png', blob: { size: 7 } });
    expect(camera.deletePhoto).toHaveBeenCalledOnce();
    camera.pickImages.mockResolvedValue({ status: 'CANCELLED', photos: [] });
    expect(await capture('IMAGE')).toBeNull();
    fetched.mockRestore();
  });

  it.each([
    ['a photograph', { path: '/cache/a.jpg', webPath: 'http://phone/a.jpg', format: 'jpeg' }],
    ['a photographed card', { base64String: btoa('picture'), format: 'jpeg' }],
    ['a picture from the library', { photos: [{ webPath: 'http://phone/a.jpg', format: 'jpeg' }] }],
  ])('comes back as %s after the phone has ended the app, and leaves no copy', async (_what, choice) => {
    const fetched = vi.spyOn(globalThis, 'fetch').mockResolvedValue(new Response('picture'));
    const file = await TestBed.inject(DocumentCaptureService).takeRestored(choice);
    expect(file).toMatchObject({ blob: { size: 7 } });
    expect(fetched).toHaveBeenCalledWith(expect.stringMatching(/a\.jpg$|^data:image\/jpeg;base64,/));
    expect(camera.deletePhoto).toHaveBeenCalledOnce();
    fetched.mockRestore();
  });
});

it.each([
  ['Befund.pdf', 'Befund.pdf'],
  [`${'a'.repeat(60)}.pdf`, `${'a'.repeat(46)}.pdf`],
  ['b'.repeat(60), 'b'.repeat(50)],
  [`${'c'.repeat(45)}🩺🩺.pdf`, `${'c'.repeat(45)}.pdf`],
])('%s becomes a name that can be saved', (fileName, name) => {
  expect(toDocumentName(fileName)).toBe(name);
});
