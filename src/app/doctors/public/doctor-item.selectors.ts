import { createSelector } from '@ngrx/store';
import { isLastPage } from '@vylo/core/request/page';
import type { RequestState } from '@vylo/core/request/request-state';
import { selectTranslations } from '@vylo/core/store/core.store';
import { isGatekeeperDoctor } from '@vylo/profile/public/insurance-product-rules';
import {
  selectBasicInsurance,
  selectIsGatekeeperAvailableWithTelemed,
} from '@vylo/profile/public/profile.selectors';
import {
  selectAllPagesDoctorIds,
  selectDoctorsInPractice,
  selectEntities,
  selectGatekeeper,
  selectMyDoctors,
  selectSearch,
  selectSearchForm,
  selectSearchPreset,
  selectSelected,
} from './doctor-item.store';
import { getActiveFilters, isSearchFormChanged } from './doctor-search-form';
import type { HealthProvider } from './health-provider';
import { isConnected, isDirectAccessSpecialty } from './provider-rules';

type Entities = Partial<Record<string, HealthProvider>>;

const withRecord = (request: RequestState<string | undefined>, entities: Entities) => ({
  ...request,
  data: request.data === undefined ? undefined : entities[request.data],
});
const recordsOf = (ids: string[], entities: Entities): HealthProvider[] =>
  ids.flatMap((id) => entities[id] ?? []);
const withRecords = (request: RequestState<string[]>, entities: Entities) => ({
  ...request,
  data: recordsOf(request.data, entities),
});

// Search

/** What was found so far. */
export const selectDoctors = createSelector(selectAllPagesDoctorIds, selectEntities, recordsOf);
const selectIsLastPage = createSelector(selectSearch, ({ data }) => isLastPage(data?.page));
/** Also true while a page loads: then show the skeleton, not the end of the list. */
export const selectHasReachedEndOfResults = createSelector(
  selectSearch,
  selectIsLastPage,
  ({ error }, isLast) => Boolean(error) || isLast,
);
/** There are more hits than the server gives away. */
export const selectMaximumReached = createSelector(
  selectSearch,
  selectIsLastPage,
  ({ data }, isLast) => isLast && (data?.metadata.omittedResults ?? 0) > 0,
);
export const selectActiveFilters = createSelector(
  selectSearchForm,
  selectSearchPreset,
  selectTranslations,
  getActiveFilters,
);
/** The user has changed the search: results are shown, not the own doctors. */
export const selectSearchMode = createSelector(selectSearchForm, selectSearchPreset, isSearchFormChanged);

// One doctor or practice

/** The record is there as soon as it is known, also while the request runs. */
export const selectDoctorRequestState = createSelector(selectSelected, selectEntities, withRecord);
export const selectSelectedDoctor = createSelector(selectDoctorRequestState, ({ data }) => data);
export const selectDoctorsInPracticeRequestState = createSelector(
  selectDoctorsInPractice,
  selectEntities,
  withRecords,
);
/** Whether it is good to know that this doctor may be seen without asking the family practice first. */
export const selectIsNeededGatekeeperReferral = createSelector(
  selectIsGatekeeperAvailableWithTelemed,
  selectSelectedDoctor,
  (hasGatekeeper, doctor) => hasGatekeeper && isDirectAccessSpecialty(doctor),
);

// The user's own

export const selectGateKeeperRequestState = createSelector(selectGatekeeper, selectEntities, withRecord);
const selectAllMyDoctors = createSelector(selectMyDoctors, selectEntities, withRecords);
/** Without the family practice, which has a place of its own. */
export const selectMyDoctorsRequestState = createSelector(
  selectAllMyDoctors,
  selectBasicInsurance,
  (request, insurance) => ({
    ...request,
    data: request.data.filter(({ id }) => !isGatekeeperDoctor(insurance, id)),
  }),
);
/** Who can be sent documents, the family practice among them. */
export const selectConnectedDoctors = createSelector(selectAllMyDoctors, ({ data }) =>
  data.filter(
    (provider) => isConnected(provider) && provider.extensions?.doctorConnect?.connectId === provider.id,
  ),
);
export const selectHasDoctorConnections = createSelector(
  selectConnectedDoctors,
  (doctors) => doctors.length > 0,
);
