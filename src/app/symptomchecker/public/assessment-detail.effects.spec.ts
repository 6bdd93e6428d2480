import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { Store } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import { setUpApp } from '../../../testing/app';
import { SymptomcheckerStoreModule } from './symptomchecker-store.module';
import { SymptomcheckerActions } from './symptomchecker.actions';
import { selectResultOf } from './symptomchecker.store';

const assessment = (id: string) => ({ id, token: `token-${id}`, createDate: '2026-03-05T13:30:00Z' });

describe('saved assessments', () => {
  let store: Store;
  let backend: HttpTestingController;
  const enter = (assessmentId: string) =>
    store.dispatch(SymptomcheckerActions.symptomcheckerResultPageEntered({ assessmentId }));
  const request = (id: string) => backend.expectOne(({ url }) => url.endsWith(`/assessments/${id}`));
  const shownOn = (id: string) => store.selectSignal(selectResultOf(id))();

  beforeEach(() => {
    ({ store } = setUpApp([importProvidersFrom(SymptomcheckerStoreModule)]));
    backend = TestBed.inject(HttpTestingController);
  });
  afterEach(() => backend.verify());

  it('come anew from the dossier, and for a page that had to make way for another one', () => {
    enter('own');
    request('own').flush(assessment('own'));
    enter('own');
    expect(shownOn('own').data).toEqual(assessment('own'));
    const route = { path: ['/symptomchecker/result', 'own'] };
    store.dispatch(DossierActions.dossierItemClicked({ item: { id: 'own', type: 'ASSESSMENT' }, route }));
    enter('own');
    request('own').flush(assessment('own'));

    enter('child');
    expect(shownOn('own').loading).toBe(true);
    request('child').flush(assessment('child'));
    enter('own');
    request('own').flush(assessment('own'));
    expect(shownOn('own').success).toBe(true);
  });

  it('come at a second attempt, and a late one does not replace a new result', () => {
    vi.spyOn(logger, 'error').mockReturnValue();
    enter('own');
    request('own').flush(null, { status: 500, statusText: 'Down' });
    expect(shownOn('own')).toMatchObject({ loading: false, error: true });

    store.dispatch(SymptomcheckerActions.retryGetAssessmentDetailClicked({ assessmentId: 'own' }));
    const late = request('own');
    store.dispatch(
      SymptomcheckerActions.evaluateAssessmentSuccess({ forOther: false, assessment: assessment('new') }),
    );
    enter('new');
    expect(late.cancelled).toBe(true);
    expect(shownOn('new').success).toBe(true);
  });
});
