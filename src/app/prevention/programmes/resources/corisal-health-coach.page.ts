import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { openExternalDynamicLink } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { FeatureStartBodyComponent } from '@vylo/services/widgets/feature-start-body.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';

/** The health coach of the insurer Ostrel, which is a service outside the app. */
@Component({
  selector: 'vylo-resources-corisal-heatch-coach',
  imports: [ButtonComponent, FeatureStartBodyComponent, PageFrameComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let corisal = texts().common.preApp.corisal;
    <vylo-page-frame defaultHref="/">
      <vylo-feature-start-body
        featureType="CORISAL_HEALTH_COACH"
        [description]="corisal.bullets"
        [providedBy]="texts().common.messages.serviceProvidedBy + ' Corisal'"
      />
      <vylo-button [buttonText]="corisal.buttonPrimary" (buttonClick)="openCoach()" />
      <vylo-button type="secondary" [buttonText]="corisal.buttonSecondary" (buttonClick)="openDossier()" />
    </vylo-page-frame>
  `,
})
export class CorisalHealthCoachPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();

  protected openCoach(): void {
    this.store.dispatch(openExternalDynamicLink.openCorisal());
  }

  protected openDossier(): void {
    this.store.dispatch(openExternalDynamicLink.openCorisalQuestions());
  }
}
