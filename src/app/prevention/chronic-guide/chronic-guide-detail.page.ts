import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import type { StatusLabel } from '@vylo/ui/buttons/status-label.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { LinkCardComponent } from '@vylo/ui/cards/link-card.component';
import { AccordionComponent } from '@vylo/ui/lists/accordion.component';
import { LoadingPaneComponent } from '@vylo/ui/loading/loading-pane.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { ContentfulRtToHtmlPipe } from '@vylo/ui/rich-text/contentful-rt-to-html.pipe';
import type { ChronicGuideExperiment, ChronicGuideServiceEntry } from '../public/chronic-guide-page';
import { ChronicGuideActions } from '../public/chronic-guide.actions';
import { selectDetailPageRequestState } from '../public/chronic-guide.store';

/** What helps with one disease. */
@Component({
  selector: 'vylo-chronic-guide-detail',
  imports: [
    AccordionComponent,
    ButtonComponent,
    CardComponent,
    ContentfulRtToHtmlPipe,
    LinkCardComponent,
    LoadingPaneComponent,
    PageFrameComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './chronic-guide-detail.page.html',
})
export class ChronicGuideDetailPage {
  private readonly slug = String(inject(ActivatedRoute).snapshot.params['slug']);
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly request = this.store.selectSignal(selectDetailPageRequestState(this.slug));

  ionViewWillEnter(): void {
    this.load();
  }

  protected load(): void {
    this.store.dispatch(ChronicGuideActions.detailPageEntered({ slug: this.slug }));
  }

  protected labelsOf({ tessanLabel }: ChronicGuideServiceEntry): StatusLabel[] {
    return tessanLabel ? [{ text: this.texts().chronicGuide.badge.tessanLabel, color: '-cobranding' }] : [];
  }

  protected openService(service: ChronicGuideServiceEntry, position: number): void {
    this.store.dispatch(ChronicGuideActions.serviceClicked({ service, position }));
  }

  protected openExperiment(experiment: ChronicGuideExperiment): void {
    this.store.dispatch(ChronicGuideActions.experimentClicked({ experiment }));
  }
}
