import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectIsTessanQuadrixOrNoModel } from '@vylo/profile/public/profile.selectors';
import { ConnectionOutcomeComponent, type Outcome } from './connection-outcome.component';

/** After the answers: only patients of a practice can share documents with it. */
@Component({
  selector: 'vylo-doctor-connection-questions-result-page',
  imports: [ConnectionOutcomeComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<vylo-connection-outcome [outcome]="outcome()" />`,
})
export class ConnectionRefusedPage {
  private readonly mayHaveQuadrix = inject(Store).selectSignal(selectIsTessanQuadrixOrNoModel);
  private readonly texts = injectTexts();

  protected readonly outcome = computed((): Outcome => {
    const { resultTitle, resultDescription, resultDescriptionForTessanQuadrix } =
      this.texts().doctor.connect.questions;
    return {
      icon: 'vylo-admin-fail',
      title: resultTitle,
      text: this.mayHaveQuadrix() ? resultDescriptionForTessanQuadrix : resultDescription,
    };
  });
}
