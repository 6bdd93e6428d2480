/**
 * Opens an address outside the app: the phone's browser or the app that owns the address, or a new tab. A call needs
 * none.
 */
export const openOutside = (url: string): void =>
  void window.open(url, url.startsWith('http') ? '_blank' : '_self', 'noopener');
