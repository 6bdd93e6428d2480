import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectIsChronicGuideShowCuratedContentPristine } from '@vylo/profile/public/profile.selectors';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { EducationComponent } from '@vylo/ui/cards/education.component';
import type { IconName } from '@vylo/ui/icon/icon.component';
import { ListItemComponent } from '@vylo/ui/lists/list-item.component';
import { LoadingPaneComponent } from '@vylo/ui/loading/loading-pane.component';
import { NoContentComponent } from '@vylo/ui/notices/no-content.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import type { ChronicGuidePage } from '../public/chronic-guide-page';
import { ChronicGuideActions } from '../public/chronic-guide.actions';
import { selectChronicGuidePages } from '../public/chronic-guide.store';

/** The diseases that the guide is about. */
@Component({
  selector: 'vylo-chronic-guide-overview',
  imports: [
    EducationComponent,
    ListItemComponent,
    LoadingPaneComponent,
    NoContentComponent,
    PageFrameComponent,
    ServiceDirective,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './chronic-guide-overview.page.html',
})
export class ChronicGuideOverviewPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly pages = this.store.selectSignal(selectChronicGuidePages);
  protected readonly offersCuratedContent = this.store.selectSignal(
    selectIsChronicGuideShowCuratedContentPristine,
  );

  constructor() {
    this.load();
  }

  protected load(): void {
    this.store.dispatch(ChronicGuideActions.overviewPageEntered());
  }

  protected iconOf({ disease }: ChronicGuidePage): IconName | undefined {
    return disease && `${disease.icon}-s`;
  }

  protected open(chronicGuidePage: ChronicGuidePage): void {
    this.store.dispatch(ChronicGuideActions.diseasePageClicked({ chronicGuidePage }));
  }

  protected turnOnCuratedContent(): void {
    this.store.dispatch(ChronicGuideActions.curatedContentTurnedOn());
  }

  protected dismissCuratedContent(): void {
    this.store.dispatch(ChronicGuideActions.educationCardDismissed());
  }
}
