import { openOutside } from '@vylo/core/device/open-outside';
import { environment } from '@vylo/core/settings/environment';
import { phoneInText } from '@vylo/core/texts/string-utils';

const { kidsLine } = environment.hotlines;

export const kidsLineNumber = phoneInText(kidsLine);
export const callKidsLine = (): void => openOutside(`tel:${kidsLine}`);
