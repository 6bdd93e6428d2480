import { BuildInfo } from './build-info';

/**
 * Browsers keep files for long: those of another build need another address. It differs in its path, since some hosts
 * ignore what follows the "?", and so that no answer of the former release is kept under the new address.
 */
export const versioned = (address: string): string =>
  address.replace('assets/', `assets/${BuildInfo.filesFolder}`);
