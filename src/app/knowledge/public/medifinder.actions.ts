import { createAction, props } from '@ngrx/store';
import type { MedicamentDetails } from './medicament';

export const loadMedicamentDetailsSuccess = createAction(
  '[Medifinder API] Load Medicament Details Success',
  props<{ data: MedicamentDetails }>(),
);
