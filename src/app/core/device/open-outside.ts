/** Opens an address outside the app: the phone's browser or the app that owns the address, or a new tab. */
export const openOutside = (url: string): void => void window.open(url, '_blank', 'noopener');
