import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ActivatedRoute, RouterLink } from '@angular/router';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { BookmarkComponent } from '@vylo/ui/cards/bookmark.component';
import { LoadingContainerErrorComponent } from '@vylo/ui/loading/loading-container-error.component';
import { SkeletonComponent } from '@vylo/ui/loading/skeleton.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { HyperlinkPipe } from '@vylo/ui/rich-text/hyperlink.pipe';
import { MedicamentCostComponent } from './medicament-cost.component';
import { MedicamentLabelsComponent } from './medicament-labels.component';
import { getMedicamentImageUrl } from './medication-utils';
import { MedifinderActions } from './medifinder.actions';
import { selectIsFavorite, selectMedicamentDetails } from './medifinder.selectors';

/** What is to know about one medicine. */
@Component({
  selector: 'vylo-medifinder-detail',
  imports: [
    BookmarkComponent,
    ButtonComponent,
    HyperlinkPipe,
    LoadingContainerErrorComponent,
    MedicamentCostComponent,
    MedicamentLabelsComponent,
    PageFrameComponent,
    RouterLink,
    ServiceDirective,
    SkeletonComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './medifinder-detail.page.html',
  styleUrl: './medifinder-detail.page.scss',
})
export class MedifinderDetailPage {
  private readonly store = inject(Store);
  protected readonly productNr = Number(inject(ActivatedRoute).snapshot.params['id']);

  protected readonly texts = injectTexts();
  protected readonly request = this.store.selectSignal(selectMedicamentDetails(this.productNr));
  protected readonly isFavorite = this.store.selectSignal(selectIsFavorite(this.productNr));
  protected readonly imageUrl = getMedicamentImageUrl(this.productNr, 400);

  /** Each with the chapter of the leaflet that says more. */
  protected readonly sections = computed(() => {
    const { detail } = this.texts().medifinder;
    const medicament = this.request()?.data;
    const chapters = new Set(medicament?.packageInsert?.map(({ code }) => code));
    return [
      { title: detail.indication, text: medicament?.indication, chapter: 'eig' },
      { title: detail.substances, text: medicament?.substances?.join(', '), chapter: 'zusammensetzung' },
      { title: detail.dosage, text: medicament?.dosage, chapter: 'dosierung' },
      { title: detail.contraindication, text: medicament?.contraindication, chapter: 'kivorsicht' },
    ]
      .filter(({ text }) => text)
      .map((section) => ({ ...section, hasChapter: chapters.has(section.chapter) }));
  });

  ionViewWillEnter(): void {
    this.load();
  }

  protected load(): void {
    this.store.dispatch(MedifinderActions.loadMedicamentDetails({ productNr: this.productNr }));
  }

  protected readonly addToFavorites = () => {
    this.store.dispatch(MedifinderActions.addFavoriteMedicament({ productNumber: this.productNr }));
  };

  protected toggleFavorite(): void {
    if (this.isFavorite()) {
      this.store.dispatch(MedifinderActions.removeFavoriteMedicament({ productNumber: this.productNr }));
    } else this.addToFavorites();
  }
}
