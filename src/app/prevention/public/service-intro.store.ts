import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import { type RequestState, initialRequestState, requestsOf } from '@vylo/core/request/request-state';
import type { ServiceIntroPage } from './chronic-guide-page';
import { ServiceIntroActions } from './chronic-guide.actions';

export interface ServiceIntroState {
  serviceIntroPagesRequestState: RequestState<readonly ServiceIntroPage[] | undefined>;
}

const initialState: ServiceIntroState = { serviceIntroPagesRequestState: initialRequestState() };

const request = requestsOf(initialState);

export const serviceIntroFeature = createFeature({
  name: 'chronicGuideserviceIntro',
  reducer: createReducer(
    initialState,
    on(ServiceIntroActions.serviceIntroPagesLoadStarted, request.loading('serviceIntroPagesRequestState')),
    on(
      ServiceIntroActions.serviceIntroPagesLoadSucceeded,
      request.succeeded('serviceIntroPagesRequestState', 'serviceIntroPages'),
    ),
    on(ServiceIntroActions.serviceIntroPagesLoadFailed, request.failed('serviceIntroPagesRequestState')),
  ),
});

export const { selectServiceIntroPagesRequestState } = serviceIntroFeature;

export const selectServiceIntroPage = (slug: string) =>
  createSelector(selectServiceIntroPagesRequestState, (request) => ({
    ...request,
    data: request.data?.find((page) => page.slug === slug),
  }));
