import { ChangeDetectionStrategy, Component, booleanAttribute, computed, inject, input } from '@angular/core';
import { Store } from '@ngrx/store';
import { capitalize } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { EducationComponent } from '@vylo/ui/cards/education.component';
import {
  selectIsGenericsObligatory,
  selectIsOnlyOriginalFormulationsMedicaments,
} from './medifinder.selectors';
import { MedifinderModalsService } from './medifinder-modals.service';
import { MedifinderActions } from './medifinder.actions';

/** Above the results: that there may be a cheaper medicine, and how to find it. */
@Component({
  selector: 'vylo-generics-info',
  imports: [EducationComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <h2>{{ texts().medifinder.generics.infoBox.title }}</h2>
    <vylo-education
      icon="vylo-essential-inexpensive"
      [title]="texts().medifinder.common.inexpensiveAlternatives"
      [dismissable]="dismissable()"
      (dismissed)="close()"
    >
      <p>{{ body() }}</p>
      <p>
        @let links = texts().medifinder.generics.infoBox.links;
        @if (areAllOriginals()) {
          <button type="button" class="link" (click)="modals.openGenericsInfo(!areAllOriginals())">
            {{ capitalize(links.learnMore) }}
          </button>
        } @else {
          <button type="button" class="link" (click)="modals.openFilter({ preferenceInexpensive: true })">
            {{ links.setFilter }}
          </button>
          {{ texts().medifinder.generics.infoBox.or }}
          <button type="button" class="link" (click)="modals.openGenericsInfo(!areAllOriginals())">
            {{ links.learnMore }}
          </button>
        }
      </p>
    </vylo-education>
  `,
  host: { class: 'stack' },
})
export class GenericsInfoComponent {
  private readonly store = inject(Store);
  private readonly isObligatory = this.store.selectSignal(selectIsGenericsObligatory);

  protected readonly texts = injectTexts();
  protected readonly areAllOriginals = this.store.selectSignal(selectIsOnlyOriginalFormulationsMedicaments);
  protected readonly capitalize = capitalize;
  protected readonly modals = inject(MedifinderModalsService);

  readonly dismissable = input(false, { transform: booleanAttribute });

  protected readonly body = computed(() => {
    const { originalFormulationTags, mixedTags } = this.texts().medifinder.generics.infoBox.body;
    const variants = this.areAllOriginals() ? originalFormulationTags : mixedTags;
    return this.isObligatory() ? variants.obligatory : variants.voluntary;
  });

  protected close(): void {
    this.store.dispatch(MedifinderActions.genericsInfoBoxClosed());
  }
}
