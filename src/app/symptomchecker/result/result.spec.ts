import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute, convertToParamMap } from '@angular/router';
import { Actions } from '@ngrx/effects';
import { type Action, Store } from '@ngrx/store';
import { MediaService } from '@vylo/core/device/media.service';
import { logger } from '@vylo/core/logger/logger';
import { LoadingOverlayService } from '@vylo/core/modals/loading-overlay.service';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { openExternalAppOrStore } from '@vylo/core/store/core.actions';
import type { BasicInsurance, UserProfile } from '@vylo/profile/public/user-profile';
import { of } from 'rxjs';
import { TEXTS, servicesOffered, setUpApp } from '../../../testing/app';
import type { AssessmentDetail, Triage } from '../public/assessment-detail';
import { SymptomcheckerActions } from '../public/symptomchecker.actions';
import { SymptomcheckerModule } from '../symptomchecker.module';
import { SymptomcheckerResultPage } from './result.page';

const { common, symptomchecker } = TEXTS;
const { messages, recommendationTexts, titles } = symptomchecker.result;
const telmed: BasicInsurance = { insurerId: '8', modelId: '5', customerId: '7' };

const decisions = (place: string, urgency: string): Triage['decisions'] => ({
  decisionItem1: { decisionCode: urgency },
  decisionItems2: [{ decisionCode: place }],
});
const cause = (commonName: string) => ({ commonName, likelihood: 50 });
const knee: AssessmentDetail = {
  id: 'mine',
  token: 'token',
  createDate: '2026-03-05T13:30:00Z',
  symptomName: 'Kniebeschwerden',
  patientName: 'Luca Meier',
  extensions: { timeFrameStatus: 'booked', timeFrame: { doctorName: 'Dr. Frei' } },
  assessment: {
    decisions: decisions('DOCTOR', 'TODAY'),
    recommendations: { recommendationsSections: [{ recommendationsTexts: [{ text: 'Kühlen' }] }, {}] },
    comments: { commentTexts: ['Geschwollen', ''] },
    displayedCodeSystems: [{ articles: ['Arthrose', 'Meniskus', 'Gicht', 'Zerrung', 'Bruch'].map(cause) }],
  },
};

describe('result of a symptom check', () => {
  let backend: HttpTestingController;

  async function open(insurance: BasicInsurance | null = telmed, person?: Partial<UserProfile>) {
    const snapshot = { paramMap: convertToParamMap({ id: 'mine' }), queryParamMap: convertToParamMap({}) };
    setUpApp(
      [importProvidersFrom(SymptomcheckerModule), { provide: ActivatedRoute, useValue: { snapshot } }],
      {
        cachedUserData: { language: 'de', basicInsurance: insurance, ...person },
      },
    );
    backend = TestBed.inject(HttpTestingController);
    const fixture = TestBed.createComponent(SymptomcheckerResultPage);
    const page = fixture.nativeElement as HTMLElement;
    fixture.componentInstance.ionViewWillEnter();
    return {
      text: () => page.textContent,
      buttons: (name: string) => page.querySelectorAll(`button[aria-label="${name}"]`).length,
      button: (name: string) => page.querySelector<HTMLButtonElement>(`button[aria-label="${name}"]`),
      answer: async (assessment: AssessmentDetail | null) => {
        const request = backend.expectOne(({ url }) => url.endsWith('/assessments/mine'));
        if (assessment) request.flush(assessment);
        else request.flush(null, { status: 500, statusText: 'Down' });
        await fixture.whenStable();
      },
    };
  }

  it('says what to do, why, and what it may be', async () => {
    const page = await open();
    await page.answer(knee);
    for (const said of [
      'Kniebeschwerden',
      'Luca',
      '05.03.2026',
      'Kühlen',
      'Geschwollen',
      'Arthrose',
      'Zerrung',
      messages.sameInsurance,
    ])
      expect(page.text()).toContain(said);
    expect(page.text()).toContain(recommendationTexts.title.doctorToday);
    expect(page.text()).not.toContain('Bruch');
    // The insurer knows of a treatment of the user, and this is somebody else.
    expect(page.text()).not.toContain('Dr. Frei');
  });

  it('says nothing but where to get help in an emergency, with parts missing', async () => {
    const page = await open({ insurerId: '1580', modelId: '5' });
    await page.answer({
      ...knee,
      symptomName: '',
      assessment: { ...knee.assessment, comments: {}, decisions: decisions('AMBULANCE', 'EMERGENCY') },
    });
    expect(page.text()).toContain(messages.callRescue);
    expect(page.buttons(recommendationTexts.button.call144)).toBe(1);
    const { feedback } = symptomchecker.result;
    const { recommendationReasons, recommendationTipps } = titles;
    for (const title of [recommendationTipps, recommendationReasons, messages.probableCause, feedback.title])
      expect(page.text()).not.toContain(title);
  });

  it('comes at a second attempt', async () => {
    vi.spyOn(logger, 'error').mockReturnValue();
    const page = await open();
    await page.answer(null);
    expect(page.text()).toContain(symptomchecker.noReply.replace(/<.*?>/g, ''));
    page.button(common.actions.retry)?.click();
    await page.answer({ ...knee, assessment: undefined });
    expect(page.text()).toContain(messages.loadFailed.replace(/<.*?>/g, ''));
  });

  it.each([
    [{ insurerId: '1402' }, true],
    [null, true],
    [{ insurerId: '1560' }, false],
  ])('offers those somebody else who have no telemedicine: %o', async (insurance, isMissing) => {
    const page = await open(insurance);
    await page.answer({ ...knee, assessment: { decisions: decisions('CALLCENTER', 'TODAY') } });
    expect(page.text().includes(messages.noTelmedProvider)).toBe(isMissing);
  });

  it('has no card for advice of which nothing is left', async () => {
    const page = await open(null);
    await page.answer({ ...knee, assessment: { decisions: decisions('PHARMACY', 'TODAY') } });
    expect(page.text()).toContain(recommendationTexts.title.pharmacyToday);
    expect(page.text()).not.toContain(titles.whatComesNext);
  });

  it('offers somebody to call to those whose card carries the product of another brand', async () => {
    const page = await open({ insurerId: '1580', modelId: '3', productId: '13' });
    await page.answer({ ...knee, assessment: { decisions: decisions('CALLCENTER', 'TODAY') } });
    expect(page.button(TEXTS.services.OSTREL_HOTLINE.title)).not.toBeNull();
  });

  it.each([
    ['the user', 'Luca Meier', true],
    ['a son of the same family', 'Leo Meier', false],
  ])('offers to report the emergency of %s: %s', async (_who, patientName, isOffered) => {
    const plexicor = { insurerId: '1580', modelId: '99', productId: '12' };
    const page = await open(plexicor, { firstName: 'Luca', lastName: 'Meier' });
    TestBed.inject(Store).dispatch(servicesOffered('APPOINTMENT_APPROVAL'));
    await page.answer({
      ...knee,
      patientName,
      assessment: { decisions: decisions('AMBULANCE', 'EMERGENCY') },
    });
    expect(page.buttons(recommendationTexts.button.reportEmergencyTreatment)).toBe(isOffered ? 1 : 0);
    // Help is for everybody, however they are insured.
    expect(page.text()).not.toContain(messages.sameInsurance);
    expect(page.text().includes(messages.reportAfterwards)).toBe(!isOffered);
  });

  it('leads to the app of the insurer, once a tap', async () => {
    const page = await open(telmed, { firstName: 'Luca', lastName: 'Meier' });
    await page.answer(knee);
    expect(page.text()).toContain('Dr. Frei');
    const seen: Action[] = [];
    TestBed.inject(Actions).subscribe((action) => seen.push(action));
    page.button(recommendationTexts.button.myTessan)?.click();
    expect(seen).toEqual([openExternalAppOrStore.openMyTessan()]);
  });
});

describe('assessment as a PDF', () => {
  it.each([
    ['opens', 200],
    ['says when it cannot be had', 500],
  ])('%s, and the screen is free again', async (_what, status) => {
    vi.spyOn(logger, 'error').mockReturnValue();
    const { store } = setUpApp([importProvidersFrom(SymptomcheckerModule)]);
    const overlay = TestBed.inject(LoadingOverlayService);
    vi.spyOn(overlay, 'show').mockResolvedValue();
    const hide = vi.spyOn(overlay, 'hideSilently').mockResolvedValue();
    const preview = vi
      .spyOn(TestBed.inject(MediaService), 'previewBinaryContent')
      .mockReturnValue(of(undefined));
    const complain = vi.spyOn(TestBed.inject(NotifyService), 'notifyError').mockResolvedValue();

    const date = new Date(2026, 11, 20, 7, 5).toISOString();
    store.dispatch(SymptomcheckerActions.downloadAsPdf({ assessmentToken: 'token', date }));
    await Promise.resolve();
    TestBed.inject(HttpTestingController)
      .expectOne(({ params }) => params.get('assessmentToken') === 'token' && params.get('language') === 'de')
      .flush(new ArrayBuffer(1), { status, statusText: 'Answer' });

    const names = preview.mock.calls.map(([, fileName]) => fileName);
    expect(names).toEqual(status === 200 ? ['assessment_20261220_0705.pdf'] : []);
    expect(complain).toHaveBeenCalledTimes(status === 200 ? 0 : 1);
    expect(hide).toHaveBeenCalledOnce();
  });
});
