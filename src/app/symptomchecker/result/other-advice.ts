import type { TelmedProvider } from '@vylo/profile/public/insurer-registry';
import type { AdviceButton, AdviceTable } from './advice-table';

const HINT = 'nonVylo.all.DEFAULT';

const telemedicine: Readonly<Record<TelmedProvider, readonly AdviceButton[]>> = {
  KURAVO: ['BOOK_KURAVO_CALLBACK'],
  MEDGATE: ['CALL_OTHER_TELMED_PROVIDER'],
  SANTE24: ['CALL_OTHER_TELMED_PROVIDER'],
  CONCORDIA: ['CALL_OTHER_TELMED_PROVIDER'],
  NONE: [],
  UNKNOWN: [],
};

/** The app doesn't know the models of these insurers, only whom their customers call. */
export const otherAdvice = (provider: TelmedProvider = 'NONE'): AdviceTable => ({
  emergency: [HINT],
  hospital: [HINT],
  doctor: [HINT, 'SEARCH_DOCTOR'],
  callcenter: [HINT, ...telemedicine[provider]],
  pharmacy: ['', 'SEARCH_PHARMACY'],
});
