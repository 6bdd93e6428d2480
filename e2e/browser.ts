import chromium from '@sparticuz/chromium';

/** CHROME_BIN when it is set; else the browser that came with the packages, unpacked on its first use. */
export async function browserPath(): Promise<string> {
  const path = process.env['CHROME_BIN'] ?? (await chromium.executablePath());
  // The workers read this file again and must not unpack a second time.
  process.env['CHROME_BIN'] = path;
  return path;
}
