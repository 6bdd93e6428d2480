import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { Store } from '@ngrx/store';
import { DateFormat } from '@vylo/core/dates/date-format';
import { SwissDatePipe } from '@vylo/core/dates/swiss-date.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { assessedPerson } from '@vylo/profile/public/person';
import { LoadingContainerErrorComponent } from '@vylo/ui/loading/loading-container-error.component';
import { LoadingContainerLoadingComponent } from '@vylo/ui/loading/loading-container-loading.component';
import { LoadingContainerComponent } from '@vylo/ui/loading/loading-container.component';
import { SkeletonComponent } from '@vylo/ui/loading/skeleton.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { kindOf } from '../../public/prevention-assessment';
import { PreventionActions } from '../../public/prevention.actions';
import { selectStoredAssessmentOf } from '../../public/prevention.store';
import { PreventionResultComponent } from './result.component';

/** A result that the dossier has kept. */
@Component({
  selector: 'vylo-prevention-assessment-page',
  imports: [
    IonSkeletonText,
    LoadingContainerComponent,
    LoadingContainerErrorComponent,
    LoadingContainerLoadingComponent,
    PageFrameComponent,
    PreventionResultComponent,
    SkeletonComponent,
    SwissDatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame largeTitle defaultHref="/page/dossier" [title]="title()">
      <vylo-loading-container [requestState]="request()">
        <vylo-loading-container-loading>
          <ion-skeleton-text animated style="width: 60%; height: 1.5rem" />
          <vylo-skeleton layout="card" [repeat]="1" />
          <ion-skeleton-text animated style="width: 60%; height: 1.5rem" />
          <vylo-skeleton layout="card" [repeat]="3" />
        </vylo-loading-container-loading>
        <vylo-loading-container-error [error]="request().error" (retry)="retry()" />
        @if (request().data; as assessment) {
          <p>{{ subtitle() }}</p>
          @if (assessment.createDate) {
            <p>{{ texts().symptomchecker.result.madeOn }} {{ assessment.createDate | swissDate: day }}</p>
          }
          <vylo-prevention-result isStored [assessment]="assessment" />
        }
      </vylo-loading-container>
    </vylo-page-frame>
  `,
})
export class PreventionAssessmentPage {
  private readonly store = inject(Store);
  private readonly assessmentId = inject(ActivatedRoute).snapshot.paramMap.get('id') ?? '';

  protected readonly texts = injectTexts();
  protected readonly day = DateFormat.DISPLAY;
  protected readonly request = this.store.selectSignal(selectStoredAssessmentOf(this.assessmentId));
  protected readonly title = computed(
    () => this.texts().prevention.result[kindOf(this.request().data)].title,
  );
  protected readonly subtitle = computed(() =>
    assessedPerson(this.request().data, this.texts().prevention.result.recommendationFor),
  );

  ionViewWillEnter(): void {
    const { assessmentId } = this;
    this.store.dispatch(PreventionActions.preventionAssessmentPageEntered({ assessmentId }));
  }

  protected retry(): void {
    const { assessmentId } = this;
    this.store.dispatch(PreventionActions.loadPreventionAssessmentRetried({ assessmentId }));
  }
}
