import { spawnSync } from 'node:child_process';
import { existsSync, unlinkSync } from 'node:fs';
import { tmpdir } from 'node:os';
import chromium from '@sparticuz/chromium';

/** How Linux ends a program that it cannot load. */
const LIBRARY_MISSING = 127;

/**
 * CHROME_BIN when it is set; else the browser that came with the packages, unpacked on its first use. That one is for
 * Linux on x64. Elsewhere the path is empty, and Playwright takes its own browser, fetched on its first use.
 */
export async function browserPath(): Promise<string> {
  const cameAlong = process.platform === 'linux' && process.arch === 'x64';
  // The workers read this file again and must not unpack a second time.
  return (process.env['CHROME_BIN'] ??= cameAlong ? await unpack() : fetchOwn());
}

async function unpack(): Promise<string> {
  const path = await chromium.executablePath();
  const { status } = spawnSync(path, ['--version']);
  if (status === 0) return path;
  if (status === LIBRARY_MISSING) {
    // The machine is as bare as a container. What it lacks, and fonts, are only unpacked for Amazon's.
    process.env['AWS_EXECUTION_ENV'] = 'nodejs20.x';
    process.env['LD_LIBRARY_PATH'] = `${tmpdir()}/al2023/lib`;
    process.env['FONTCONFIG_PATH'] = `${tmpdir()}/fonts`;
    if (existsSync(process.env['LD_LIBRARY_PATH'])) return path;
  }
  // Whoever stopped the first run left half a browser, which counts as unpacked.
  unlinkSync(path);
  return chromium.executablePath();
}

function fetchOwn(): string {
  const installer = ['node_modules/@playwright/test/cli.js', 'install', '--only-shell', 'chromium'];
  if (spawnSync(process.execPath, installer, { stdio: 'inherit' }).status === 0) return '';
  throw new Error('The journeys found no browser to fetch. CHROME_BIN can name one that is installed.');
}
