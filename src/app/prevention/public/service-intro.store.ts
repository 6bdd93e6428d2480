import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import {
  type RequestState,
  initialRequestState,
  requestFailed,
  requestLoading,
  requestSucceeded,
} from '@vylo/core/request/request-state';
import type { ServiceIntroPage } from './chronic-guide-page';
import { ServiceIntroActions } from './chronic-guide.actions';

export interface ServiceIntroState {
  serviceIntroPagesRequestState: RequestState<readonly ServiceIntroPage[] | undefined>;
}

const initialState: ServiceIntroState = { serviceIntroPagesRequestState: initialRequestState() };

export const serviceIntroFeature = createFeature({
  name: 'chronicGuideserviceIntro',
  reducer: createReducer(
    initialState,
    on(ServiceIntroActions.serviceIntroPagesLoadStarted, (state): ServiceIntroState => ({
      serviceIntroPagesRequestState: requestLoading(state.serviceIntroPagesRequestState),
    })),
    on(
      ServiceIntroActions.serviceIntroPagesLoadSucceeded,
      (state, { serviceIntroPages }): ServiceIntroState => ({
        serviceIntroPagesRequestState: requestSucceeded(
          state.serviceIntroPagesRequestState,
          serviceIntroPages,
        ),
      }),
    ),
    on(ServiceIntroActions.serviceIntroPagesLoadFailed, (state): ServiceIntroState => ({
      serviceIntroPagesRequestState: requestFailed(state.serviceIntroPagesRequestState),
    })),
  ),
});

export const { selectServiceIntroPagesRequestState } = serviceIntroFeature;

export const selectServiceIntroPage = (slug: string) =>
  createSelector(selectServiceIntroPagesRequestState, (request) => ({
    ...request,
    data: request.data?.find((page) => page.slug === slug),
  }));
