/** Points, of which 72 make an inch. */
export const A4 = { width: 595, height: 842 };
const MARGIN = 8.5;

export interface PdfPage {
  width: number;
  height: number;
  /** Degrees clockwise, by which a reader turns the page. */
  rotation?: number;
  /** What draws it, in Latin-1: its font is called /F, its picture /P. */
  content: string;
  picture?: { properties: string; data: Uint8Array };
}

/** Takes the place of a library: a document needs little more than a list of where its parts begin. */
export function writePdf(pages: readonly PdfPage[]): Uint8Array<ArrayBuffer> {
  const pageNumber = (index: number) => 4 + 3 * index;
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    `<< /Type /Pages /Count ${pages.length} /Kids [${pages.map((_, index) => `${pageNumber(index)} 0 R`).join(' ')}] >>`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica /Encoding /WinAnsiEncoding >>',
    ...pages.flatMap(({ width, height, rotation = 0, content, picture }, index) => {
      const number = pageNumber(index);
      const resources = `/Font << /F 3 0 R >>${picture ? ` /XObject << /P ${number + 2} 0 R >>` : ''}`;
      return [
        `<< /Type /Page /Parent 2 0 R /MediaBox [0 0 ${width} ${height}] /Rotate ${rotation} /Resources << ${resources} >> /Contents ${number + 1} 0 R >>`,
        stream('', toLatin1(content)),
        picture ? stream(picture.properties, picture.data) : 'null',
      ];
    }),
  ].map((object, index) => join(`${index + 1} 0 obj\n`, object, '\nendobj\n'));

  const header = toLatin1('%PDF-1.4\n');
  let end = header.length;
  const starts = objects.map(({ length }) => (end += length) - length);
  const count = objects.length + 1;
  const table = starts.map((start) => `${String(start).padStart(10, '0')} 00000 n \n`).join('');
  return join(
    header,
    ...objects,
    `xref\n0 ${count}\n0000000000 65535 f \n${table}trailer\n<< /Size ${count} /Root 1 0 R >>\nstartxref\n${end}\n%%EOF`,
  );
}

/** One A4 page for each JPEG, which goes in as it is: as large as the page allows, and the right way up. */
export const pdfOfPictures = (jpegs: readonly Uint8Array[]): Uint8Array<ArrayBuffer> =>
  writePdf(jpegs.map(toPage));

function toPage(data: Uint8Array): PdfPage {
  const { width, height, colors, rotation } = readJpeg(data);
  const page = width > height ? { width: A4.height, height: A4.width } : A4;
  const scale = Math.min((page.width - 2 * MARGIN) / width, (page.height - 2 * MARGIN) / height);
  const [w, h] = [width * scale, height * scale];
  const [x, y] = [(page.width - w) / 2, (page.height - h) / 2];
  const colorSpace = { 1: 'DeviceGray', 4: 'DeviceCMYK' }[colors] ?? 'DeviceRGB';
  return {
    ...page,
    rotation,
    content: `${[w, 0, 0, h, x, y].map((number) => number.toFixed(2)).join(' ')} cm /P Do`,
    picture: {
      properties: `/Type /XObject /Subtype /Image /Width ${width} /Height ${height} /ColorSpace /${colorSpace} /BitsPerComponent 8 /Filter /DCTDecode`,
      data,
    },
  };
}

/** Begins the block with the size, whatever the way of coding. */
const isFrame = (marker: number) => marker >= 0xc0 && marker <= 0xcf && ![0xc4, 0xc8, 0xcc].includes(marker);
const EXIF = 0xe1;

function readJpeg(data: Uint8Array) {
  const view = new DataView(data.buffer, data.byteOffset, data.byteLength);
  let rotation = 0;
  for (let at = 2; at + 9 < view.byteLength; at += 2 + view.getUint16(at + 2)) {
    const marker = view.getUint8(at + 1);
    if (marker === EXIF) rotation = readRotation(view, at + 4) ?? rotation;
    if (isFrame(marker)) {
      const [height, width] = [view.getUint16(at + 5), view.getUint16(at + 7)];
      return { width, height, colors: view.getUint8(at + 9), rotation };
    }
  }
  throw new Error('Not a JPEG');
}

const ORIENTATION = 0x112;
const ROTATIONS: Partial<Record<number, number>> = { 3: 180, 6: 90, 8: 270 };

/** Cameras store what they see, and beside it how they were held. */
function readRotation(view: DataView, exif: number): number | undefined {
  const tiff = exif + 6;
  if (view.getUint32(exif) !== 0x45786966) return undefined;
  const isLittleEndian = view.getUint8(tiff) === 0x49;
  const list = tiff + view.getUint32(tiff + 4, isLittleEndian);
  const entries = Array.from({ length: view.getUint16(list, isLittleEndian) }, (_, i) => list + 2 + 12 * i);
  const entry = entries.find((start) => view.getUint16(start, isLittleEndian) === ORIENTATION);
  return entry && ROTATIONS[view.getUint16(entry + 8, isLittleEndian)];
}

const stream = (properties: string, data: Uint8Array) =>
  join(`<< ${properties} /Length ${data.length} >>\nstream\n`, data, '\nendstream');

const toLatin1 = (text: string) => Uint8Array.from(text, (sign) => sign.charCodeAt(0));

function join(...parts: (string | Uint8Array)[]): Uint8Array<ArrayBuffer> {
  const all = parts.map((part) => (typeof part === 'string' ? toLatin1(part) : part));
  const joined = new Uint8Array(all.reduce((length, part) => length + part.length, 0));
  let end = 0;
  for (const part of all) {
    joined.set(part, end);
    end += part.length;
  }
  return joined;
}
