import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { Store } from '@ngrx/store';
import { PlaceholderPipe } from '@vylo/core/texts/placeholder.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { NoContentComponent } from '@vylo/ui/notices/no-content.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { MedicalConditionPageActions } from '../public/medical-condition.actions';
import { LoadingPaneComponent } from '@vylo/ui/loading/loading-pane.component';
import { LexikonEntriesComponent } from '../shared/lexikon-entries.component';
import { selectCommonSymptomById, selectMedicalConditionsOfSymptom } from './common-symptom.store';

/** The conditions behind a complaint. */
@Component({
  selector: 'vylo-medical-condition-symptom-list',
  imports: [
    IonContent,
    LoadingPaneComponent,
    LexikonEntriesComponent,
    NoContentComponent,
    PageToolbarComponent,
    PlaceholderPipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar defaultHref="/" />
    <ion-content>
      <div class="flex-layout">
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
      </div>
    </ion-content>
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
