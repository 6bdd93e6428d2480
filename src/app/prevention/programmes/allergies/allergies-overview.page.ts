import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { LinkCardComponent } from '@vylo/ui/cards/link-card.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { ProvidedByComponent } from '@vylo/ui/notices/provided-by.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { AllergiesActions } from '../../public/allergies.actions';
import { SymptomButtonComponent } from './symptom-button.component';

/** Asks the allergy centre for its page without head and foot. */
const PLAIN = '?contentonly&showlinks&origin=vylo';

/** What people with an allergy can read, and what the app can do for them. */
@Component({
  selector: 'vylo-allergies-overview',
  imports: [
    LinkCardComponent,
    NoticeComponent,
    PageFrameComponent,
    ProvidedByComponent,
    ServiceDirective,
    SymptomButtonComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './allergies-overview.page.html',
  styles: `
    /* Two in a row; with large letters one. */
    .topics {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(max(8rem, 40%), 1fr));
      gap: var(--vylo-space-m);
    }
  `,
})
export class AllergiesOverviewPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly entries = [
    { key: 'pollen', icon: 'vylo-allergies-pollen' },
    { key: 'food', icon: 'vylo-allergies-food' },
    { key: 'houseDustMites', icon: 'vylo-allergies-house-dust-mites' },
    { key: 'insectVenom', icon: 'vylo-allergies-insect-venom' },
    { key: 'medication', icon: 'vylo-allergies-medication' },
    { key: 'animals', icon: 'vylo-allergies-animals' },
  ] as const;

  protected open(page: string): void {
    this.store.dispatch(AllergiesActions.allergyEntryViewed({ url: page + PLAIN }));
  }

  protected uploadAllergyPass(): void {
    this.store.dispatch(AllergiesActions.uploadAllergyPassClicked());
  }
}
