import { BuildInfo } from './build-info';

/** Browsers keep files for long: those of another build need another address. */
export const versioned = (address: string): string => `${address}?v=${BuildInfo.filesVersion}`;
