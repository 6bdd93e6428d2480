/** What a browser tab may show. Other kinds can hold scripts, which would run there as this app. */
const HARMLESS = ['application/pdf', 'image/jpeg', 'image/png', 'image/gif', 'image/webp'];

let lastAddress: string | undefined;

/** An address inside this browser, good until the next file comes. */
export function browserAddress(file: Blob): string {
  if (lastAddress) URL.revokeObjectURL(lastAddress);
  return (lastAddress = URL.createObjectURL(file));
}

export function showInBrowser(file: Blob, fileName: string): void {
  const address = browserAddress(file);
  const isShown = HARMLESS.includes(file.type) && window.open(address, '_blank');
  if (!isShown) download(address, fileName);
}

export function download(address: string, fileName: string): void {
  const link = document.createElement('a');
  link.href = address;
  link.download = fileName;
  link.click();
}
