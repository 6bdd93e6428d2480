import { spawnSync } from 'node:child_process';
import { rmSync } from 'node:fs';
import chromium from '@sparticuz/chromium';

/** CHROME_BIN when it is set; else the browser that came with the packages, unpacked on its first use. */
export async function browserPath(): Promise<string> {
  // The workers read this file again and must not unpack a second time.
  return (process.env['CHROME_BIN'] ??= await unpack());
}

async function unpack(): Promise<string> {
  const path = await chromium.executablePath();
  // Whoever stopped the first run left half a browser, which counts as unpacked.
  if (spawnSync(path, ['--version']).status === 0) return path;
  rmSync(path);
  return chromium.executablePath();
}
