import { createFeature, createReducer, on } from '@ngrx/store';
import { GoscheduleAppointmentActions } from '@vylo/booking/public/goschedule-appointment.actions';
import { requestLoading, requestSucceeded, requestsOf } from '@vylo/core/request/request-state';
import { SymptomcheckerActions } from '@vylo/symptomchecker/public/symptomchecker.actions';
import { DoctorConnectActions } from './doctor-connect.actions';
import { DoctorDocumentActions } from './doctor-document.actions';
import { DoctorItemActions } from './doctor-item.actions';
import {
  type DoctorItemState,
  doctorAdapter,
  initialDoctorItemState,
  endConnection,
  setConnection,
  withProvider,
  withProviders,
} from './doctor-item.state';
import { DoctorPageActions } from './doctor-page.actions';
import { DEFAULT_DOCTOR_SEARCH_FORM, DoctorSearchType } from './doctor-search';
import { type HealthProvider, HealthProviderType } from './health-provider';
import { MedicalMessageActions } from './medical-message.actions';

const idsOf = (providers: HealthProvider[]): string[] => providers.map(({ id }) => id);

const withFavorite = (state: DoctorItemState, id: string, favorite: boolean): DoctorItemState =>
  withProvider(state, id, (provider) => ({ ...provider, favorite }));

const request = requestsOf(initialDoctorItemState);

export const doctorItemFeature = createFeature({
  name: 'doctorItem',
  reducer: createReducer(
    initialDoctorItemState,

    // Search
    on(DoctorItemActions.searchDoctors, (state, { append, location }): DoctorItemState => {
      if (append) return { ...state, search: requestLoading(state.search) };
      const search = requestLoading(state.search, null);
      const currentLocation = location?.isCurrentLocation ? { lat: location.lat, lon: location.lon } : null;
      return { ...state, search, allPagesDoctorIds: [], currentLocation };
    }),
    on(
      DoctorItemActions.searchDoctorsSucceeded,
      (state, { doctorSearchResponse, searchParams, searchType, append }): DoctorItemState => {
        const found =
          searchType === DoctorSearchType.DOCTOR
            ? doctorSearchResponse.content.filter(({ type }) => type === HealthProviderType.ZR_PRACTITIONER)
            : doctorSearchResponse.content;
        const before = append ? state.allPagesDoctorIds : [];
        return doctorAdapter.setMany(doctorSearchResponse.content, {
          ...state,
          // Results move between pages, so that one may come twice.
          allPagesDoctorIds: [...new Set([...before, ...idsOf(found)])],
          searchParams,
          searchType,
          search: requestSucceeded(state.search, doctorSearchResponse),
        });
      },
    ),
    on(DoctorItemActions.searchDoctorsFailed, request.failed('search')),
    on(DoctorItemActions.doctorSearchModalOpened, (state, { preset, searchType }): DoctorItemState => {
      const form = { ...DEFAULT_DOCTOR_SEARCH_FORM, ...preset };
      return { ...state, searchForm: form, searchPreset: form, searchType };
    }),
    on(DoctorItemActions.searchFormUpdated, (state, { searchForm }): DoctorItemState => ({
      ...state,
      searchForm: { ...state.searchForm, ...searchForm },
    })),
    on(DoctorItemActions.removeActiveFilter, (state, { key }): DoctorItemState => ({
      ...state,
      searchForm: { ...state.searchForm, [key]: DEFAULT_DOCTOR_SEARCH_FORM[key] },
    })),

    // One doctor, and the others of the same practice
    on(
      DoctorPageActions.doctorDetailPageEntered,
      DoctorPageActions.loadDoctorRetried,
      DoctorPageActions.appointmentInfoPageEntered,
      DoctorPageActions.appointmentGoscheduleInfoPageEntered,
      DoctorPageActions.genericAppointmentInfoPageEntered,
      DoctorPageActions.appointmentWidgetPageEntered,
      DoctorConnectActions.doctorConnectionPageEntered,
      GoscheduleAppointmentActions.bookPageEntered,
      request.loading('selected', 'doctorId'),
    ),
    on(DoctorPageActions.loadDoctorSuccess, (state, { doctor }): DoctorItemState =>
      doctorAdapter.setOne(doctor, {
        ...state,
        selected: requestSucceeded(state.selected, doctor.id),
        doctorsInPractice: requestLoading(state.doctorsInPractice, []),
      }),
    ),
    on(DoctorPageActions.loadDoctorFailed, request.failed('selected', 'error')),
    on(DoctorPageActions.renewDoctorSuccess, (state, { doctor }): DoctorItemState =>
      doctorAdapter.setOne(doctor, state),
    ),
    on(DoctorItemActions.loadDoctorsInPracticeSucceeded, (state, { doctorsInPractice }): DoctorItemState =>
      doctorAdapter.setMany(doctorsInPractice, {
        ...state,
        doctorsInPractice: requestSucceeded(state.doctorsInPractice, idsOf(doctorsInPractice)),
      }),
    ),
    on(DoctorItemActions.loadDoctorsInPracticeFailed, request.failed('doctorsInPractice')),

    // The family practice
    on(DoctorPageActions.gatekeeperPageEntered, request.loading('gatekeeper', 'doctorId')),
    on(DoctorPageActions.loadGatekeeperSuccess, (state, { doctor }): DoctorItemState =>
      doctorAdapter.setOne(doctor, { ...state, gatekeeper: requestSucceeded(state.gatekeeper, doctor.id) }),
    ),
    on(DoctorPageActions.loadGatekeeperFailed, request.failed('gatekeeper')),

    // The user's own doctors
    on(
      DoctorPageActions.doctorSearchPageEntered,
      DoctorPageActions.retryLoadingMyDoctorsClicked,
      DoctorConnectActions.retryLoadingConnectedClicked,
      DoctorDocumentActions.doctorSelectPageEntered,
      SymptomcheckerActions.symptomcheckerResultPageEntered,
      (state): DoctorItemState => ({ ...state, myDoctors: requestLoading(state.myDoctors, []) }),
    ),
    on(DoctorItemActions.loadMyDoctorsSucceeded, (state, { myDoctors }): DoctorItemState =>
      doctorAdapter.setMany(myDoctors, {
        ...state,
        myDoctors: requestSucceeded(state.myDoctors, idsOf(myDoctors)),
      }),
    ),
    on(DoctorItemActions.loadMyDoctorsFailed, request.failed('myDoctors')),
    on(DoctorPageActions.addFavoriteDoctorSuccess, (state, { doctor }): DoctorItemState =>
      withFavorite(state, doctor.id, true),
    ),
    on(DoctorPageActions.removeFavoriteDoctorSuccess, (state, { doctor }): DoctorItemState =>
      withFavorite(state, doctor.id, false),
    ),

    // Connections and messages
    on(DoctorItemActions.doctorConnectionCreated, (state, { doctor, connection }): DoctorItemState =>
      withProvider(state, doctor.id, setConnection(connection)),
    ),
    on(
      DoctorItemActions.doctorConnectionCreatedWithOrganization,
      (state, { doctor, organizationForConnection, connection }): DoctorItemState =>
        withProviders(
          doctorAdapter.setOne(organizationForConnection, state),
          ({ id }) => id === doctor.id || id === organizationForConnection.id,
          setConnection(connection),
        ),
    ),
    on(DoctorItemActions.doctorConnectionUpdated, (state, { doctor, connection }): DoctorItemState =>
      withProviders(
        state,
        ({ id }) => id === doctor.id || id === doctor.extensions?.doctorConnect?.connectId,
        setConnection(connection),
      ),
    ),
    // Who ends the connection with a practice ends it with all its doctors.
    on(DoctorConnectActions.disconnectFromDoctorSucceeded, (state, { connectId }): DoctorItemState =>
      withProviders(
        state,
        ({ extensions }) => extensions?.doctorConnect?.connectId === connectId,
        endConnection,
      ),
    ),
    on(MedicalMessageActions.activateMedicalMessageSucceeded, (state, { providerId }): DoctorItemState =>
      withProviders(
        state,
        ({ organization }) => organization.id === providerId,
        (provider) => ({
          ...provider,
          organization: { ...provider.organization, medicalMessageActive: true },
        }),
      ),
    ),
  ),
});

export const {
  selectDoctorItemState,
  selectEntities,
  selectSearchForm,
  selectSearchPreset,
  selectSearchType,
  selectSearchParams,
  selectCurrentLocation,
  selectSelected,
  selectSearch,
  selectMyDoctors,
  selectDoctorsInPractice,
  selectAllPagesDoctorIds,
  selectGatekeeper,
} = doctorItemFeature;
