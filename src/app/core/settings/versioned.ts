/** Such as "1a2b3c/". Comes with a build; during development no browser keeps anything. */
declare const VYLO_FILES_FOLDER: string | undefined;

const filesFolder = typeof VYLO_FILES_FOLDER === 'undefined' ? '' : VYLO_FILES_FOLDER;

/**
 * Browsers keep files for long: those of another build need another address. It differs in its path, since some hosts
 * ignore what follows the "?", and so that no answer of the former release is kept under the new address.
 */
export const versioned = (address: string): string => address.replace('assets/', `assets/${filesFolder}`);
