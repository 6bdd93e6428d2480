import { existsSync, readFileSync, statSync } from 'node:fs';
import { extname, join, normalize } from 'node:path';
import { gzipSync } from 'node:zlib';
import { Hono } from 'hono';

const TYPES: Record<string, string> = {
  '.css': 'text/css; charset=utf-8',
  '.dmn': 'application/xml',
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json',
  '.svg': 'image/svg+xml',
  '.txt': 'text/plain; charset=utf-8',
  '.woff2': 'font/woff2',
};

/** The app's own addresses may hold a dot, too, such as that of a time. */
const FILE_NAME = /\.[a-z]\w*$/i;

/** Serves a built app; an address that names no file is one of the app's own pages. */
export function appServer(folder: string): Hono {
  const packed = new Map<string, Uint8Array<ArrayBuffer>>();
  return new Hono().get('*', (context) => {
    const wanted = join(folder, normalize(decodeURIComponent(context.req.path)));
    const isFile = existsSync(wanted) && statSync(wanted).isFile();
    if (!isFile && FILE_NAME.test(wanted)) return context.notFound();
    const file = isFile ? wanted : join(folder, 'index.html');
    const content = packed.get(file) ?? new Uint8Array(gzipSync(readFileSync(file)));
    packed.set(file, content);
    return context.body(content, 200, {
      'content-encoding': 'gzip',
      'content-type': TYPES[extname(file)] ?? 'application/octet-stream',
    });
  });
}
