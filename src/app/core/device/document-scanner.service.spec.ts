import { TestBed } from '@angular/core/testing';
import { CameraService } from './camera.service';
import { DocumentScannerService } from './document-scanner.service';

it('takes every page that a browser hands over, in their order', async () => {
  const photos = Array.from({ length: 14 }, (_, page) => ({ webPath: `blob:${page}` }));
  const camera = { pickImages: async () => ({ status: 'SUCCESS', photos }) };
  TestBed.configureTestingModule({ providers: [{ provide: CameraService, useValue: camera }] });
  const pages = await TestBed.inject(DocumentScannerService).scanDocument('imageFilePath');
  expect(pages).toEqual(photos.map(({ webPath }) => webPath));
});
