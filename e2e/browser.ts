import { execFileSync, spawnSync } from 'node:child_process';
import { existsSync, mkdtempSync, renameSync, rmSync } from 'node:fs';
import { resolve } from 'node:path';

/**
 * CHROME_BIN when it is set; else the browser that came with the packages, unpacked on its first use. That one is for
 * Linux on x64. Elsewhere the path is empty, and Playwright takes its own browser, fetched on its first use.
 */
export function browserPath(): string {
  const cameAlong = process.platform === 'linux' && process.arch === 'x64';
  // The workers read this file again and must not unpack a second time.
  return (process.env['CHROME_BIN'] ??= cameAlong ? unpack() : fetchOwn());
}

/** Into the packages of this checkout: in the machine's folder for such things may lie what another user unpacked. */
function unpack(): string {
  const folder = resolve('node_modules/.chromium');
  if (!existsSync(folder)) {
    // It gets its name once it is whole. Libraries are only unpacked for Amazon's cloud.
    const TMPDIR = mkdtempSync(`${folder}-`);
    const unpacking = `import('@sparticuz/chromium').then(({ default: chromium }) => chromium.executablePath())`;
    execFileSync(process.execPath, ['-e', unpacking], {
      env: { ...process.env, TMPDIR, AWS_EXECUTION_ENV: 'nodejs20.x' },
      stdio: 'inherit',
    });
    try {
      renameSync(TMPDIR, folder);
    } catch {
      // Another command was quicker.
      rmSync(TMPDIR, { recursive: true });
    }
  }
  const path = `${folder}/chromium`;
  if (spawnSync(path, ['--version']).status !== 0) {
    // The machine is as bare as a container, without libraries and fonts.
    process.env['LD_LIBRARY_PATH'] = `${folder}/al2023/lib`;
    process.env['XDG_DATA_HOME'] = folder;
  }
  return path;
}

function fetchOwn(): string {
  const installer = ['node_modules/@playwright/test/cli.js', 'install', '--only-shell', 'chromium'];
  if (spawnSync(process.execPath, installer, { stdio: 'inherit' }).status === 0) return '';
  throw new Error('The journeys found no browser to fetch. CHROME_BIN can name one that is installed.');
}
