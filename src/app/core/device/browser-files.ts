/** What a browser tab may show. Other kinds can hold scripts, which would run there as this app. */
const HARMLESS = ['application/pdf', 'image/jpeg', 'image/png', 'image/gif', 'image/webp'];

let lastAddress: string | undefined;
let tabs: Window[] = [];

/** An address inside this browser, good until the next file comes. */
export function browserAddress(file: Blob): string {
  if (lastAddress) URL.revokeObjectURL(lastAddress);
  return (lastAddress = URL.createObjectURL(file));
}

export function showInBrowser(file: Blob, fileName: string): void {
  const address = browserAddress(file);
  const tab = HARMLESS.includes(file.type) && window.open(address, '_blank');
  if (tab) tabs = [...tabs.filter(({ closed }) => !closed), tab];
  else download(address, fileName);
}

/** Without its address the browser's history does not lead back to a file, either. */
export function closeShownFiles(): void {
  tabs.forEach((tab) => tab.close());
  tabs = [];
  if (lastAddress) URL.revokeObjectURL(lastAddress);
}

export function download(address: string, fileName: string): void {
  const link = document.createElement('a');
  link.href = address;
  link.download = fileName;
  link.click();
}
