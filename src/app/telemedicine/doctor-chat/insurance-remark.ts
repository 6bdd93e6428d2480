import { getInsuranceProductCode } from '@vylo/profile/public/insurance-product-rules';
import type { BasicInsurance } from '@vylo/profile/public/user-profile';

/** Whom the user has to see first when the chat ends with the advice to see a doctor, by insurance model. */
type Remarks<T extends string> = Readonly<Partial<Record<string, T>>>;

export const startRemarks: Remarks<'hausarzt_hmo'> = {
  'DUROMEL.4': 'hausarzt_hmo',
  'DUROMEL.5': 'hausarzt_hmo',
  'DUROMEL.6': 'hausarzt_hmo',
  'DUROMEL.10': 'hausarzt_hmo',
};
export const infoRemarks: Remarks<'hausarzt_hmo' | 'telmed' | 'combi'> = {
  ...startRemarks,
  'TESSAN.2': 'hausarzt_hmo',
  'TESSAN.3': 'hausarzt_hmo',
  'TESSAN.5': 'telmed',
  'TESSAN.99': 'combi',
};

export const remarkFor = <T extends string>(
  insurance: BasicInsurance | null | undefined,
  remarks: Remarks<T>,
): T | 'default' => remarks[getInsuranceProductCode(insurance) ?? ''] ?? 'default';
