import { pdfOfPictures } from './pdf';

/** The head of a picture, which is all that is read. */
const jpeg = (width: number, height: number, before: number[] = []) =>
  Uint8Array.from([0xff, 0xd8, ...before, 0xff, 0xc0, 0, 17, 8, 0, height, 0, width, 3, 0xff, 0xd9]);
const HELD_UPRIGHT =
  'ff e1 00 22 45 78 69 66 00 00 4d 4d 00 2a 00 00 00 08 00 01 01 12 00 03 00 00 00 01 00 06 00 00 00 00 00 00'
    .split(' ')
    .map((byte) => parseInt(byte, 16));

it('makes a page of each picture, the right way up, and says where every part begins', () => {
  const pictures = [jpeg(100, 200), jpeg(200, 100), jpeg(200, 100, HELD_UPRIGHT)];
  const pdf = String.fromCharCode(...pdfOfPictures(pictures));
  expect(
    [...pdf.matchAll(/MediaBox \[(.*?)\] \/Rotate (\d+)/g)].map(([, box, turned]) => [box, turned]),
  ).toEqual([
    ['0 0 595 842', '0'],
    ['0 0 842 595', '0'],
    ['0 0 842 595', '90'],
  ]);
  const table = pdf.slice(Number(/startxref\n(\d+)/.exec(pdf)?.[1]));
  const starts = [...table.matchAll(/(\d{10}) 00000 n/g)].map(([, start]) => Number(start));
  expect(starts.map((start) => parseInt(pdf.slice(start)))).toEqual(starts.map((_, index) => index + 1));
  expect(() => pdfOfPictures([new Uint8Array(100)])).toThrow('Not a JPEG');
});
