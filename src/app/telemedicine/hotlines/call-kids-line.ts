import { openOutside } from '@vylo/core/device/open-outside';
import { environment } from '@vylo/core/settings/environment';

export const callKidsLine = (): void => openOutside(`tel:${environment.hotlines.kidsLine}`);
