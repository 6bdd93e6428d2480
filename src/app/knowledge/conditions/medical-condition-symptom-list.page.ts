import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { Store } from '@ngrx/store';
import { PlaceholderPipe } from '@vylo/core/texts/placeholder.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { NoContentComponent } from '@vylo/ui/notices/no-content.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { MedicalConditionPageActions } from '../public/medical-condition.actions';
import { LoadingPaneComponent } from '@vylo/ui/loading/loading-pane.component';
import { LexikonEntriesComponent } from '../shared/lexikon-entries.component';
import { selectCommonSymptomById, selectMedicalConditionsOfSymptom } from './common-symptom.store';

/** The conditions behind a complaint. */
@Component({
  selector: 'vylo-medical-condition-symptom-list',
  imports: [
    LexikonEntriesComponent,
    LoadingPaneComponent,
    NoContentComponent,
    PageFrameComponent,
    PlaceholderPipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame defaultHref="/">
      <vylo-loading-pane skeleton="navigation" [requestState]="conditions()" (retry)="retry()">
        @if (symptom(); as symptom) {
          <vylo-lexikon-entries
            entryLink="/medical-condition/detail"
            [title]="texts().medicalCondition.actions.inform | placeholder: { beschwerde: symptom.name }"
            [entries]="conditions().data ?? []"
          />
        } @else {
          <vylo-no-content
            icon="vylo-feature-medical-conditions-l"
            [title]="texts().common.messages.searchNotFound"
          />
        }
      </vylo-loading-pane>
    </vylo-page-frame>
  `,
})
export class MedicalConditionSymptomListPage {
  private readonly store = inject(Store);
  private readonly symptomId = String(inject(ActivatedRoute).snapshot.params['symptomId']);

  protected readonly texts = injectTexts();
  protected readonly symptom = this.store.selectSignal(selectCommonSymptomById(this.symptomId));
  protected readonly conditions = this.store.selectSignal(selectMedicalConditionsOfSymptom(this.symptomId));

  ionViewWillEnter(): void {
    this.store.dispatch(MedicalConditionPageActions.listComponentLoaded());
  }

  protected retry(): void {
    this.store.dispatch(MedicalConditionPageActions.loadListRetried());
  }
}
