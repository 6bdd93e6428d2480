import { createAction } from '@ngrx/store';

export const DoctorPageActions = {
  doctorSearchPageEntered: createAction('[Doctor] Doctor Search Page Created'),
};
