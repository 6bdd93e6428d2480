import { type EntityState, createEntityAdapter } from '@ngrx/entity';
import { type RequestState, initialRequestState } from '@vylo/core/request/request-state';
import {
  DEFAULT_DOCTOR_SEARCH_FORM,
  type DoctorSearchForm,
  type DoctorSearchParams,
  type DoctorSearchResponse,
  type DoctorSearchType,
} from './doctor-search';
import { type DoctorConnection, DoctorConnectionState, type HealthProvider } from './health-provider';

/** Every doctor and practice that the app has read, by id, and which of them belong where. */
export interface DoctorItemState extends EntityState<HealthProvider> {
  searchForm: DoctorSearchForm;
  /** What the search began with. */
  searchPreset: DoctorSearchForm;
  searchType: DoctorSearchType | null;
  /** Of the last page that arrived. */
  searchParams: DoctorSearchParams | null;
  /** Where the phone was, if the search began there. */
  currentLocation: { lat: number; lon: number } | null;
  /** One for all pages: whoever shows it looks whether it is the doctor of the own address. */
  selected: RequestState<string | undefined>;
  /** The last page of results; none while the next one loads. */
  search: RequestState<DoctorSearchResponse | null>;
  myDoctors: RequestState<string[]>;
  doctorsInPractice: RequestState<string[]>;
  /** What was found, over all pages. */
  allPagesDoctorIds: string[];
  gatekeeper: RequestState<string | undefined>;
}

export const doctorAdapter = createEntityAdapter<HealthProvider>();
const { selectAll } = doctorAdapter.getSelectors();

export const initialDoctorItemState: DoctorItemState = doctorAdapter.getInitialState({
  searchForm: DEFAULT_DOCTOR_SEARCH_FORM,
  searchPreset: DEFAULT_DOCTOR_SEARCH_FORM,
  searchType: null,
  searchParams: null,
  currentLocation: null,
  selected: initialRequestState<string>(),
  search: initialRequestState<DoctorSearchResponse | null>(null),
  myDoctors: initialRequestState<string[]>([]),
  doctorsInPractice: initialRequestState<string[]>([]),
  allPagesDoctorIds: [],
  gatekeeper: initialRequestState<string>(),
});

const RUNNING: readonly (string | undefined)[] = [
  DoctorConnectionState.PROCESSING,
  DoctorConnectionState.CONNECTED,
];

/** The bookmarked ones, and those through whose own record a connection runs. */
function isMyDoctor({ id, favorite, extensions }: HealthProvider): boolean {
  const { connectId, connection } = extensions?.doctorConnect ?? {};
  return Boolean(favorite) || (connectId === id && RUNNING.includes(connection?.status));
}

/** Changes a stored record and keeps the list of the user's doctors right. What is not stored stays so. */
export function withProvider(
  state: DoctorItemState,
  id: string,
  change: (provider: HealthProvider) => HealthProvider,
): DoctorItemState {
  const stored = state.entities[id];
  if (!stored) return state;
  const provider = change(stored);
  const changed = doctorAdapter.setOne(provider, state);
  const isListed = state.myDoctors.data.includes(id);
  if (isMyDoctor(provider) === isListed) return changed;
  const data = isListed ? state.myDoctors.data.filter((each) => each !== id) : [...state.myDoctors.data, id];
  return { ...changed, myDoctors: { ...state.myDoctors, data } };
}

/** The same for every stored record that a change concerns. */
export const withProviders = (
  state: DoctorItemState,
  isConcerned: (provider: HealthProvider) => boolean,
  change: (provider: HealthProvider) => HealthProvider,
): DoctorItemState =>
  selectAll(state)
    .filter(isConcerned)
    .reduce((changed, { id }) => withProvider(changed, id, change), state);

export const setConnection =
  (connection: DoctorConnection) =>
  (provider: HealthProvider): HealthProvider => ({
    ...provider,
    extensions: {
      ...provider.extensions,
      doctorConnect: { ...provider.extensions?.doctorConnect, connection },
    },
  });

/** Who was never connected stays so. */
export function endConnection(provider: HealthProvider): HealthProvider {
  const connection = provider.extensions?.doctorConnect?.connection;
  if (!connection) return provider;
  return setConnection({ ...connection, status: DoctorConnectionState.DISCONNECTED })(provider);
}
