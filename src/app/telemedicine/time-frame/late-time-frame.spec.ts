import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideRouterStore } from '@ngrx/router-store';
import { ScannedActionsSubject, StoreModule } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { notifyError } from '@vylo/core/store/core.actions';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import { dossierFeature } from '@vylo/dossier/public/dossier.store';
import { TEXTS, loggedIn, setUpApp } from '../../../testing/app';
import { dossierItem } from '../../../testing/dossier';
import { doctor } from '../../../testing/health-providers';
import { openPages } from '../../../testing/pages';
import { TessanTimeFrameActions } from '../public/tessan-time-frame.actions';
import { selectTimeframeRequest } from '../public/tessan-time-frame.store';
import { TessanTimeFrameModule } from './tessan-time-frame.module';

const { common, referral } = TEXTS.tessanTimeFrame;

it.each([
  [409, referral.error, '/page/home'],
  [500, common.noAnswer, '/tessan-time-frame/referral-result'],
])(
  'a late answer is told of its own symptom check, wherever the user is: %i',
  async (status, words, place) => {
    vi.spyOn(logger, 'error').mockReturnValue();
    const { store } = setUpApp([
      provideRouter([
        { path: 'tessan-time-frame', loadChildren: () => TessanTimeFrameModule },
        { path: 'page/home', children: [] },
      ]),
      provideRouterStore(),
      importProvidersFrom(StoreModule.forFeature(dossierFeature)),
    ]);
    store.dispatch(loggedIn);
    const { page, harness, settle } = await openPages();
    const told: unknown[] = [];
    TestBed.inject(ScannedActionsSubject).subscribe((action) => told.push(action));
    const items = [dossierItem('ASSESSMENT', { id: 'own', symptomName: 'Husten' })];
    store.dispatch(DossierActions.setDossierItems({ data: { items, notAllItemsLoaded: false } }));
    const begin = (assessmentId: string) =>
      store.dispatch(TessanTimeFrameActions.referralSelectReferralPageEntered({ assessmentId }));
    await harness.navigateByUrl('/tessan-time-frame/referral-select-referral/own');
    begin('own');
    store.dispatch(TessanTimeFrameActions.createReferralTimeFrame({ doctor: doctor('regula') }));
    await harness.navigateByUrl('/tessan-time-frame/referral-result');
    const sending = TestBed.inject(HttpTestingController).expectOne(({ url }) => url.endsWith('/timeframes'));
    begin('own');
    await settle();
    expect(page().textContent).toContain(common.loading);
    begin('child');
    await harness.navigateByUrl(place);
    sending.flush('', { status, statusText: 'Broken' });
    const message = `Husten, ${TEXTS.services.SYMPTOM_CHECKER.title} – ${words.title}. ${words.lead}`;
    expect(told).toContainEqual(notifyError({ message }));
    expect(store.selectSignal(selectTimeframeRequest)().error).toBeUndefined();
    const timeframe = { assessmentId: 'own', openUntil: '2026-06-10T00:00:00.000Z' };
    store.dispatch(TessanTimeFrameActions.createReferralTimeFrameSucceeded({ timeframe }));
    expect(store.selectSignal(selectTimeframeRequest)().success).toBe(false);
  },
);
