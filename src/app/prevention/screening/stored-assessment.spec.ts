import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { Store } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { DossierStoreModule } from '@vylo/dossier/public/dossier-store.module';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { setUpApp } from '../../../testing/app';
import { dossierItem } from '../../../testing/dossier';
import { PreventionActions } from '../public/prevention.actions';
import { selectStoredAssessmentOf } from '../public/prevention.store';
import { PreventionModule } from './prevention.module';

describe('an assessment from the dossier', () => {
  let store: Store;
  let backend: HttpTestingController;
  const enter = (assessmentId: string) =>
    store.dispatch(PreventionActions.preventionAssessmentPageEntered({ assessmentId }));
  const request = (id: string) =>
    backend.expectOne(({ url }) => url.endsWith(`/prevention-assessments/${id}`));
  const shownOn = (id: string) => store.selectSignal(selectStoredAssessmentOf(id))();

  beforeEach(() => {
    ({ store } = setUpApp([importProvidersFrom(DossierStoreModule, PreventionModule)]));
    backend = TestBed.inject(HttpTestingController);
  });
  afterEach(() => backend.verify());

  it('is there at once when the dossier has it, and only as what it is', () => {
    const items = [
      dossierItem('PREVENTION_ASSESSMENT', { id: 'known' }),
      dossierItem('PRESCRIPTION', { id: 'other' }),
    ];
    store.dispatch(DossierActions.setDossierItems({ data: { items, notAllItemsLoaded: false } }));
    enter('known');
    expect(shownOn('known').data?.id).toBe('known');
    enter('other');
    request('other');
  });

  it('is asked for again when questions have changed it, even if others were asked since', () => {
    const auth0ClientState = { idTokenClaims: { sub: 'luca' }, user: null };
    store.dispatch(SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState }));
    store.dispatch(PreventionActions.evaluateSpecificAssessmentSuccess({ result: [] }));
    backend.expectOne({ method: 'POST' }).flush({ id: 'known' });
    const items = [dossierItem('PREVENTION_ASSESSMENT', { id: 'known' })];
    store.dispatch(DossierActions.setDossierItems({ data: { items, notAllItemsLoaded: false } }));
    store.dispatch(PreventionActions.resetPrevention());
    enter('known');
    request('known');
  });

  it('comes at a second attempt, and does not show on the page of another one', () => {
    vi.spyOn(logger, 'error').mockReturnValue();
    enter('own');
    request('own').flush(null, { status: 500, statusText: 'Down' });
    expect(shownOn('own')).toMatchObject({ loading: false, error: true });
    store.dispatch(PreventionActions.loadPreventionAssessmentRetried({ assessmentId: 'own' }));
    request('own').flush({ id: 'own' });
    expect([shownOn('own').success, shownOn('mother').loading]).toEqual([true, true]);
  });
});
