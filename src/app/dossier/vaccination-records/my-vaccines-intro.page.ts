import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { uploadMyVaccinesClicked } from '@vylo/dossier/public/medical-document.actions';
import { FeatureStartBodyComponent } from '@vylo/services/widgets/feature-start-body.component';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';

/** Says what a vaccination record in the dossier is good for. */
@Component({
  selector: 'vylo-my-vaccines-intro',
  imports: [ButtonComponent, FeatureStartBodyComponent, PageFrameComponent, ServiceDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame defaultHref="/page/dossier">
      <vylo-feature-start-body
        icon="vylo-feature-vaccination"
        [title]="texts().vaccinationRecords.title"
        [description]="texts().vaccinationRecords.description"
      />
      <vylo-button
        *vyloService="'VaccinationRecords.myVaccinesUpload'; checksCompleted: upload"
        [buttonText]="texts().vaccinationRecords.add"
        (buttonClick)="upload()"
      />
    </vylo-page-frame>
  `,
})
export class MyVaccinesIntroPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();

  /** At a tap, or once the user has been helped to what it needs. */
  protected readonly upload = (): void => this.store.dispatch(uploadMyVaccinesClicked());
}
