import { openOutside } from '@vylo/core/device/open-outside';
import { environment } from '@vylo/core/settings/environment';
import { formatPhoneNumber } from '@vylo/core/texts/string-utils';

const { kidsLine } = environment.hotlines;

export const kidsLineNumber = formatPhoneNumber(kidsLine);
export const callKidsLine = (): void => openOutside(`tel:${kidsLine}`);
