import { A4, writePdf } from '../src/app/core/device/pdf.ts';

/** A page with a heading and lines of text. */
export const textPdf = (title: string, lines: readonly string[]): Uint8Array<ArrayBuffer> =>
  writePdf([
    {
      ...A4,
      content: [write(title, 20, 770), ...lines.map((line, i) => write(line, 12, 730 - 20 * i))].join('\n'),
    },
  ]);

const write = (text: string, size: number, y: number): string =>
  `BT /F ${size} Tf 56 ${y} Td (${text.replaceAll('’', "'").replace(/[\\()]/g, '\\$&')}) Tj ET`;
