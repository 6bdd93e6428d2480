import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ActivatedRoute, Router } from '@angular/router';
import type { ViewDidEnter, ViewWillEnter } from '@ionic/angular/common';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { Store } from '@ngrx/store';
import { DateFormat } from '@vylo/core/dates/date-format';
import { SwissDatePipe } from '@vylo/core/dates/swiss-date.pipe';
import { logger } from '@vylo/core/logger/logger';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectHasDoctorConnections } from '@vylo/doctors/public/doctor-item.selectors';
import { DoctorPageActions } from '@vylo/doctors/public/doctor-page.actions';
import { TelmedProvider } from '@vylo/profile/public/insurer-registry';
import { selectInsurer } from '@vylo/profile/public/profile.selectors';
import { serviceFeatureRegistry } from '@vylo/services/public/service-feature-registry';
import { assessedPerson } from '@vylo/profile/public/person';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { LinkCardComponent } from '@vylo/ui/cards/link-card.component';
import { AccordionComponent } from '@vylo/ui/lists/accordion.component';
import { LoadingContainerErrorComponent } from '@vylo/ui/loading/loading-container-error.component';
import { LoadingContainerLoadingComponent } from '@vylo/ui/loading/loading-container-loading.component';
import { LoadingContainerComponent } from '@vylo/ui/loading/loading-container.component';
import { SkeletonComponent } from '@vylo/ui/loading/skeleton.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { ProvidedByComponent } from '@vylo/ui/notices/provided-by.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import type { AssessmentDetail } from '../public/assessment-detail';
import { SymptomcheckerActions } from '../public/symptomchecker.actions';
import { selectResultOf } from '../public/symptomchecker.store';
import { SymptomcheckerAdviceComponent } from './advice.component';
import { SymptomcheckerMainRecommendationComponent } from './main-recommendation.component';
import { SymptomcheckerProbableCauseComponent } from './probable-cause.component';
import { triageOutcome } from './triage-outcome';

/** As many as help to think of something else, and no more. */
const MAX_OTHER_CAUSES = 3;

/** What an assessment came to, right after the questions or whenever it is opened again. */
@Component({
  selector: 'vylo-symptomchecker-result-page',
  imports: [
    AccordionComponent,
    ButtonComponent,
    CardComponent,
    IonSkeletonText,
    LinkCardComponent,
    LoadingContainerComponent,
    LoadingContainerErrorComponent,
    LoadingContainerLoadingComponent,
    NgTemplateOutlet,
    NoticeComponent,
    PageFrameComponent,
    ProvidedByComponent,
    SkeletonComponent,
    SwissDatePipe,
    SymptomcheckerAdviceComponent,
    SymptomcheckerMainRecommendationComponent,
    SymptomcheckerProbableCauseComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './result.page.html',
})
export class SymptomcheckerResultPage implements ViewWillEnter, ViewDidEnter {
  private readonly route = inject(ActivatedRoute);
  private readonly router = inject(Router);
  private readonly store = inject(Store);
  private readonly assessmentId = this.route.snapshot.paramMap.get('id') ?? '';
  private readonly insurer = this.store.selectSignal(selectInsurer);

  protected readonly day = DateFormat.DISPLAY;
  protected readonly texts = injectTexts();
  protected readonly request = this.store.selectSignal(selectResultOf(this.assessmentId));
  protected readonly canSendDocuments = this.store.selectSignal(selectHasDoctorConnections);
  /** Straight from the questions; noted here, since the address forgets it. */
  protected readonly isNew = this.route.snapshot.queryParamMap.get('openFirstTime') === 'true';

  protected readonly title = computed(() => {
    const { success, data } = this.request();
    const { emergency } = this.texts().symptomchecker.result.recommendationTexts.title;
    return success ? data?.symptomName || emergency : '';
  });
  protected readonly subtitle = computed(() =>
    assessedPerson(this.request().data, this.texts().symptomchecker.result.assessmentFor),
  );

  private readonly triage = computed(() => this.request().data?.assessment);
  protected readonly outcome = computed(() => triageOutcome(this.triage()));
  protected readonly isEmergency = computed(() => this.outcome().group === 'emergency');
  protected readonly headline = computed(() => {
    const { callRescue, followingRecommandation } = this.texts().symptomchecker.result.messages;
    if (this.isEmergency()) return callRescue;
    return this.outcome().title === 'unclear' ? '' : followingRecommandation;
  });
  protected readonly noTelmedProviderText = computed(() => {
    const provider = this.insurer()?.telmedProvider ?? TelmedProvider.NONE;
    const isMissing = provider === TelmedProvider.NONE || provider === TelmedProvider.UNKNOWN;
    return isMissing && this.outcome().group === 'callcenter'
      ? this.texts().symptomchecker.result.messages.noTelmedProvider
      : undefined;
  });
  /** Who has to go to hospital at once has no time for them. */
  protected readonly tips = computed(() => {
    if (this.isEmergency() || this.outcome().key === 'hospital.immediately') return [];
    const sections = this.triage()?.recommendations?.recommendationsSections ?? [];
    return sections.flatMap(({ recommendationsTexts = [] }) => recommendationsTexts.map(({ text }) => text));
  });
  protected readonly reasons = computed(
    () => this.triage()?.comments?.commentTexts?.filter((text) => text) ?? [],
  );
  protected readonly causes = computed(() => {
    const [main, ...others] = this.triage()?.displayedCodeSystems?.[0]?.articles ?? [];
    return main && !this.isEmergency() ? { main, others: others.slice(0, MAX_OTHER_CAUSES) } : undefined;
  });
  protected readonly features = computed(() =>
    this.outcome().features.map((type) => ({
      type,
      service: serviceFeatureRegistry.getByLayoutKey(type),
      name: this.texts().services[type].title,
      description: this.texts().symptomchecker.recommendedFeatures[type].description,
    })),
  );

  ionViewWillEnter(): void {
    const { assessmentId } = this;
    this.store.dispatch(SymptomcheckerActions.symptomcheckerResultPageEntered({ assessmentId }));
  }

  /** Opened again from the history, the result is not new any more. */
  ionViewDidEnter(): void {
    if (!this.isNew) return;
    this.router
      .navigate([], {
        relativeTo: this.route,
        queryParams: { openFirstTime: null },
        queryParamsHandling: 'merge',
        replaceUrl: true,
      })
      .catch((error: unknown) => logger.error('Removing of query param failed', error));
  }

  protected retry(): void {
    const { assessmentId } = this;
    this.store.dispatch(SymptomcheckerActions.retryGetAssessmentDetailClicked({ assessmentId }));
  }

  protected downloadPdf({ token: assessmentToken }: AssessmentDetail): void {
    const date = new Date().toISOString();
    this.store.dispatch(SymptomcheckerActions.downloadAsPdf({ assessmentToken, date }));
  }

  protected sendToDoctor(): void {
    const { assessmentId } = this;
    const token = this.request().data?.token;
    this.store.dispatch(DoctorPageActions.sendAssessmentDocument({ assessmentId, token }));
  }

  protected giveFeedback(assessment: AssessmentDetail): void {
    this.store.dispatch(SymptomcheckerActions.openSymptomcheckerResultFeedback({ assessment }));
  }
}
