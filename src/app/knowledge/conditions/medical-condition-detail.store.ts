import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import {
  type RequestState,
  initialRequestState,
  requestFailed,
  requestLoading,
  requestSucceeded,
} from '@vylo/core/request/request-state';
import { MedicalConditionPageActions } from '../public/medical-condition.actions';
import type { MedicalConditionDetail } from './medical-condition';
import { MedicalConditionActions } from './medical-condition.actions';

type ArticleRequest = RequestState<MedicalConditionDetail | undefined>;

interface MedicalConditionDetailState {
  /** By id: pages of several articles may wait in the history. */
  articles: Partial<Record<string, ArticleRequest>>;
}

const initialState: MedicalConditionDetailState = { articles: {} };
const notAskedYet = initialRequestState<MedicalConditionDetail>();

const withArticle = (
  { articles }: MedicalConditionDetailState,
  id: string,
  update: (request: ArticleRequest) => ArticleRequest,
): MedicalConditionDetailState => ({ articles: { ...articles, [id]: update(articles[id] ?? notAskedYet) } });

export const medicalConditionDetailFeature = createFeature({
  name: 'medicalConditionDetail',
  reducer: createReducer(
    initialState,
    on(
      MedicalConditionPageActions.detailComponentLoaded,
      MedicalConditionPageActions.loadDetailRetried,
      (state, { medicalConditionId }): MedicalConditionDetailState =>
        withArticle(state, medicalConditionId, (request) => requestLoading(request)),
    ),
    on(
      MedicalConditionActions.loadDetailSucceeded,
      (state, { medicalConditionDetail: article }): MedicalConditionDetailState =>
        withArticle(state, article.id, (request) => requestSucceeded(request, article)),
    ),
    on(
      MedicalConditionActions.loadDetailFailed,
      (state, { medicalConditionId, error }): MedicalConditionDetailState =>
        withArticle(state, medicalConditionId, (request) => requestFailed(request, error)),
    ),
  ),
});

/** Nothing when nobody has asked for it. */
export const selectMedicalConditionDetailById = (id: string) =>
  createSelector(medicalConditionDetailFeature.selectArticles, ({ [id]: request }) => request);
