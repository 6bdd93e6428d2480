import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectHasKuravo } from '@vylo/profile/public/profile.selectors';
import { FeatureStartBodyComponent } from '@vylo/services/widgets/feature-start-body.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';

/** Says how the app helps with vaccinations. */
@Component({
  selector: 'vylo-vaccination-start',
  imports: [ButtonComponent, FeatureStartBodyComponent, PageFrameComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let start = texts().vaccination.start;
    <vylo-page-frame defaultHref="/">
      <vylo-feature-start-body
        featureType="VACCINATION"
        [description]="hasKuravo() ? start.description.kuravo : start.description.other"
        [providedBy]="texts().common.messages.serviceProvidedBy + ' Vylo'"
      />
      <vylo-button buttonRouterLink="/vaccination/services" [buttonText]="texts().common.actions.continue" />
    </vylo-page-frame>
  `,
})
export class VaccinationStartPage {
  protected readonly texts = injectTexts();
  protected readonly hasKuravo = inject(Store).selectSignal(selectHasKuravo);
}
