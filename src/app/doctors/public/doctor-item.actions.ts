import { createAction, createActionGroup, emptyProps, props } from '@ngrx/store';
import type { LocationSearchValue } from '@vylo/core/places/location-search-value';
import type {
  DoctorSearchForm,
  DoctorSearchParams,
  DoctorSearchResponse,
  DoctorSearchType,
} from './doctor-search';
import type { DoctorConnection, HealthProvider } from './health-provider';

interface Search {
  searchParams: DoctorSearchParams;
  /** null: doctors and practices. */
  searchType: DoctorSearchType | null;
}

/** The search, and what becomes known about doctors and practices. */
export const DoctorItemActions = {
  retrySearchDoctorsClicked: createAction('[Doctor] Retry Doctor Search Clicked'),
  loadOrganizationForConnectionFailed: createAction('[Doctor] Loading Organization For Connection Failed'),
  ...createActionGroup({
    source: 'Doctor',
    events: {
      /** Opens the list of results unless `redirect` is false. `append`: a further page of the same search. */
      'Search Doctors': props<
        Search & { append?: boolean; redirect?: boolean; location?: LocationSearchValue | null }
      >(),
      'Search More Doctors On Map': emptyProps(),
      /** What the preset holds cannot be taken away from the search. */
      'Doctor Search Modal Opened': props<{
        preset?: Partial<DoctorSearchForm>;
        searchType: DoctorSearchType | null;
      }>(),
      'Search Form Updated': props<{ searchForm: Partial<DoctorSearchForm> }>(),
      'Remove Active Filter': props<{ key: keyof DoctorSearchForm }>(),

      'Doctor Connection Created': props<{ doctor: HealthProvider; connection: DoctorConnection }>(),
      'Doctor Connection Created With Organization': props<{
        doctor: HealthProvider;
        organizationForConnection: HealthProvider;
        connection: DoctorConnection;
      }>(),
      'Doctor Connection Updated': props<{ doctor: HealthProvider; connection: DoctorConnection }>(),
    },
  }),
  ...createActionGroup({
    source: 'Doctor API',
    events: {
      'Search Doctors Next Page': emptyProps(),
      'Search Doctors Succeeded': props<
        Search & { doctorSearchResponse: DoctorSearchResponse; append?: boolean }
      >(),
      'Search Doctors Failed': emptyProps(),
      'Load My Doctors Succeeded': props<{ myDoctors: HealthProvider[] }>(),
      'Load My Doctors Failed': emptyProps(),
      'Load Doctors In Practice Succeeded': props<{ doctorsInPractice: HealthProvider[] }>(),
      'Load Doctors In Practice Failed': emptyProps(),
    },
  }),
};
