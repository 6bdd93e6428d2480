import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { uploadMyVaccinesClicked } from '@vylo/dossier/public/medical-document.actions';
import { FeatureStartBodyComponent } from '@vylo/services/widgets/feature-start-body.component';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';

/** Says what a vaccination record in the dossier is good for. */
@Component({
  selector: 'vylo-my-vaccines-intro',
  imports: [
    ButtonComponent,
    FeatureStartBodyComponent,
    IonContent,
    IonFooter,
    PageToolbarComponent,
    ServiceDirective,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar defaultHref="/page/dossier" />
    <ion-content>
      <div class="flex-layout">
        <vylo-feature-start-body
          icon="vylo-feature-vaccination"
          [title]="texts().vaccinationRecords.title"
          [description]="texts().vaccinationRecords.description"
        />
      </div>
    </ion-content>
    <ion-footer>
      <vylo-button
        *vyloService="'VaccinationRecords.myVaccinesUpload'; checksCompleted: upload"
        [buttonText]="texts().vaccinationRecords.add"
        (buttonClick)="upload()"
      />
    </ion-footer>
  `,
})
export class MyVaccinesIntroPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();

  /** At a tap, or once the user has been helped to what it needs. */
  protected readonly upload = (): void => this.store.dispatch(uploadMyVaccinesClicked());
}
