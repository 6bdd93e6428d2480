import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { Store } from '@ngrx/store';
import { assetImageUrl } from '@vylo/core/content/content-helpers';
import { GONE } from '@vylo/core/request/gone';
import { injectTexts } from '@vylo/core/texts/texts';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { BookmarkComponent } from '@vylo/ui/cards/bookmark.component';
import { FeedbackComponent } from '@vylo/ui/cards/feedback.component';
import { AccordionComponent } from '@vylo/ui/lists/accordion.component';
import { LoadingContainerErrorComponent } from '@vylo/ui/loading/loading-container-error.component';
import { SkeletonComponent } from '@vylo/ui/loading/skeleton.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { ContentfulRtToHtmlPipe } from '@vylo/ui/rich-text/contentful-rt-to-html.pipe';
import { hausmittelDetailPageEntered, openFeedbackFromHausmittel } from '../public/home-remedy.actions';
import { LexikonActions } from './lexikon.actions';
import { selectHausmittelById, selectIsFavorite } from './lexikon.store';

/** One home remedy. */
@Component({
  selector: 'vylo-lexikon-hausmittel-detail',
  imports: [
    AccordionComponent,
    BookmarkComponent,
    ButtonComponent,
    ContentfulRtToHtmlPipe,
    FeedbackComponent,
    LoadingContainerErrorComponent,
    PageFrameComponent,
    ServiceDirective,
    SkeletonComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './hausmittel-detail.page.html',
  styleUrl: './hausmittel-detail.page.scss',
})
export class HausmittelDetailPage {
  private readonly store = inject(Store);
  private readonly id = String(inject(ActivatedRoute).snapshot.params['id']);

  protected readonly texts = injectTexts();
  protected readonly gone = GONE;
  protected readonly feedbackTexts = computed(() => this.texts().common.components.feedback.feedback);
  protected readonly request = this.store.selectSignal(selectHausmittelById(this.id));
  protected readonly remedy = computed(() => this.request()?.data?.fields);
  protected readonly isFavorite = this.store.selectSignal(selectIsFavorite(this.id));
  protected readonly willTry = signal(false);
  /** In the order in which they are read. */
  protected readonly fields = ['benoetigtes_material', 'anwendung', 'wirkung', 'wirkt_gegen'] as const;

  protected readonly picture = computed(() => {
    const asset = this.remedy()?.bild;
    const url = assetImageUrl(asset);
    return url ? { url, ...asset?.fields?.file?.details?.image } : undefined;
  });

  constructor() {
    this.store.dispatch(hausmittelDetailPageEntered({ id: this.id }));
  }

  /** Meanwhile the user may have logged in or chosen another language. */
  ionViewWillEnter(): void {
    this.load();
  }

  protected load(): void {
    this.store.dispatch(LexikonActions.loadHausmittel({ id: this.id }));
  }

  protected readonly addToFavorites = () =>
    this.store.dispatch(LexikonActions.addFavoriteHausmittel({ hausmittelId: this.id }));

  protected toggleFavorite(): void {
    if (this.isFavorite()) {
      this.store.dispatch(LexikonActions.removeFavoriteHausmittel({ hausmittelId: this.id }));
    } else this.addToFavorites();
  }

  protected openFeedback(): void {
    this.store.dispatch(openFeedbackFromHausmittel());
  }

  protected showOthers(): void {
    this.store.dispatch(LexikonActions.otherHausmittelWanted());
  }
}
