/** What a browser tab may show. Other kinds can hold scripts, which would run there as this app. */
const HARMLESS = ['application/pdf', 'image/jpeg', 'image/png', 'image/gif', 'image/webp'];

let lastAddress: string | undefined;
let tabs: Window[] = [];

/** An address inside this browser, good until the next file comes. */
export function browserAddress(file: Blob): string {
  if (lastAddress) URL.revokeObjectURL(lastAddress);
  return (lastAddress = URL.createObjectURL(file));
}

export const mayBeShown = (file: Blob): boolean => HARMLESS.includes(file.type);

/** Whether the browser has let a tab open for it. */
export function showInTab(file: Blob): boolean {
  const tab = window.open(browserAddress(file), '_blank');
  if (tab) tabs = [...tabs.filter(({ closed }) => !closed), tab];
  return tab !== null;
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
