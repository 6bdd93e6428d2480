import { onlyIf } from '@vylo/core/navigation/only-if';
import { selectIntent } from './vaccination-consultation.store';

/** After a reload the answers to the vaccination consultation are gone: it begins again. */
export const intentGuard = onlyIf(selectIntent, '/vaccination/consultation/start');
