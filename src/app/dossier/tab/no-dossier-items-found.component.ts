import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import type { DossierCategoryId } from '@vylo/dossier/public/dossier-categories';
import { selectActiveCategory, selectActiveLabels } from '@vylo/dossier/public/dossier.selectors';
import { selectHasKuravo } from '@vylo/profile/public/profile.selectors';
import type { IconName } from '@vylo/ui/icon/icon.component';
import { NoContentComponent } from '@vylo/ui/notices/no-content.component';

interface Explanation {
  icon?: IconName;
  title: string;
  /** Markup. */
  text: string;
}

/** Says why nothing is listed, and what would be. */
@Component({
  selector: 'vylo-no-dossier-items-found',
  imports: [NoContentComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let found = explanation();
    <vylo-no-content
      [icon]="found.icon ?? 'vylo-essential-dossier'"
      [title]="found.title"
      [text]="found.text"
    />
  `,
})
export class NoDossierItemsFoundComponent {
  private readonly store = inject(Store);
  private readonly texts = injectTexts();
  private readonly category = this.store.selectSignal(selectActiveCategory);
  private readonly labels = this.store.selectSignal(selectActiveLabels);
  private readonly hasKuravo = this.store.selectSignal(selectHasKuravo);

  readonly searchTerm = input.required<string | null>();

  protected readonly explanation = computed((): Explanation => {
    const { notFound } = this.texts().dossier;
    if (this.searchTerm() || this.labels().length > 0) {
      const title = this.texts().common.messages.noSearchResults;
      return { icon: 'vylo-feature-dossier', title, text: notFound.noSearchResults };
    }
    const category = this.category();
    if (!category) return notFound.noFilesYet;
    const { title, text, textWithKuravo } = notFound.doctors;
    const explanations: Record<DossierCategoryId, Explanation> = {
      guide: notFound.guide,
      doctors: { title, text: this.hasKuravo() ? textWithKuravo : text },
      ownDocuments: notFound.ownDocuments,
      appointments: notFound.appointments,
    };
    return { icon: category.icon, ...explanations[category.id] };
  });
}
