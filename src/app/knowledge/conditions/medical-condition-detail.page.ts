import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import type { Translations } from '@vylo/core/texts/translations';
import type { ServiceName } from '@vylo/services/public/service-feature-registry';
import { ServiceRepoService } from '@vylo/services/public/service-repo.service';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { BookmarkComponent } from '@vylo/ui/cards/bookmark.component';
import { FeedbackComponent } from '@vylo/ui/cards/feedback.component';
import { LinkCardComponent } from '@vylo/ui/cards/link-card.component';
import type { IconName } from '@vylo/ui/icon/icon.component';
import { AccordionComponent } from '@vylo/ui/lists/accordion.component';
import { LoadingContainerErrorComponent } from '@vylo/ui/loading/loading-container-error.component';
import { SkeletonComponent } from '@vylo/ui/loading/skeleton.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { ContentfulRtToHtmlPipe } from '@vylo/ui/rich-text/contentful-rt-to-html.pipe';
import { MedicalConditionPageActions } from '../public/medical-condition.actions';
import { selectMedicalConditionDetailById } from './medical-condition-detail.store';
import { selectIsFavoriteMedicalCondition } from './medical-condition-item.store';
import { MedicalConditionActions } from './medical-condition.actions';

interface Recommendation {
  /** Names the service in the texts. */
  key: keyof Translations['services'];
  icon: IconName;
  note: keyof Translations['medicalCondition']['recommendation'];
  link: string;
  /** Without this service the user does not see it. */
  service?: ServiceName;
}

const RECOMMENDATIONS: readonly Recommendation[] = [
  {
    key: 'SYMPTOM_CHECKER',
    icon: 'vylo-feature-symptom-checker-l',
    note: 'useSymptomChecker',
    link: '/symptomchecker/start',
  },
  {
    key: 'TELEMEDICINE',
    icon: 'vylo-feature-telemedicine-l',
    note: 'useTelemedicine',
    link: '/telemedicine',
    service: 'TelemedicineAppointment',
  },
  {
    key: 'OSTREL_HOTLINE',
    icon: 'vylo-feature-call-telmed-l',
    note: 'useOstrelHotlineNote',
    link: '/telemedicine/ostrel-hotline-intro',
    service: 'CorisalHealthCoach',
  },
];

/** The article about one condition. */
@Component({
  selector: 'vylo-medical-condition-detail',
  imports: [
    AccordionComponent,
    BookmarkComponent,
    ContentfulRtToHtmlPipe,
    FeedbackComponent,
    LinkCardComponent,
    LoadingContainerErrorComponent,
    PageFrameComponent,
    ServiceDirective,
    SkeletonComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './medical-condition-detail.page.html',
})
export class MedicalConditionDetailPage {
  private readonly services = inject(ServiceRepoService);
  private readonly store = inject(Store);
  private readonly medicalConditionId = String(inject(ActivatedRoute).snapshot.params['medicalConditionId']);

  protected readonly texts = injectTexts();
  protected readonly request = this.store.selectSignal(
    selectMedicalConditionDetailById(this.medicalConditionId),
  );
  protected readonly isFavorite = this.store.selectSignal(
    selectIsFavoriteMedicalCondition(this.medicalConditionId),
  );
  protected readonly recommendations = computed(() =>
    RECOMMENDATIONS.filter(({ service }) => !service || this.services.isActiveSync(service)),
  );

  constructor() {
    const { medicalConditionId } = this;
    this.store.dispatch(MedicalConditionPageActions.detailComponentLoaded({ medicalConditionId }));
  }

  /** Whoever has logged in meanwhile comes back to a store that has forgotten everything. */
  ionViewWillEnter(): void {
    if (!this.request()) this.retry();
  }

  protected retry(): void {
    const { medicalConditionId } = this;
    this.store.dispatch(MedicalConditionPageActions.loadDetailRetried({ medicalConditionId }));
  }

  protected readonly addToFavorites = () => {
    const { medicalConditionId } = this;
    this.store.dispatch(MedicalConditionActions.markedAsFavorite({ medicalConditionId }));
  };

  protected toggleFavorite(): void {
    const { medicalConditionId } = this;
    if (this.isFavorite()) {
      this.store.dispatch(MedicalConditionActions.unmarkedAsFavorite({ medicalConditionId }));
    } else this.addToFavorites();
  }

  protected openFeedback(): void {
    this.store.dispatch(MedicalConditionPageActions.feedBackOpened());
  }
}
