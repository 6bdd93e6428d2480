import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { go } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { FeatureStartBodyComponent } from '@vylo/services/widgets/feature-start-body.component';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';

/** In these years the recommendations behind the questions still name theirs. */
const YEARS_WITH_EDITION = [2023, 2024];

/** Says what the questions about prevention are good for. */
@Component({
  selector: 'vylo-prevention-start',
  imports: [ButtonComponent, FeatureStartBodyComponent, ServiceDirective, PageFrameComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame defaultHref="/">
      <vylo-feature-start-body
        featureType="PREVENTIVE_CARE"
        [description]="texts().prevention.start.description"
        [providedBy]="providedBy()"
      />
      <vylo-button
        *vyloService="'PreventiveCare'; checksCompleted: goOn"
        [buttonText]="
          isPreviewUser() ? texts().common.actions.createAccount : texts().prevention.start.getAssessment
        "
        (buttonClick)="goOn()"
      />
    </vylo-page-frame>
  `,
})
export class PreventionStartPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly isPreviewUser = this.store.selectSignal(selectIsPreviewUser);
  protected readonly providedBy = computed(() => {
    const isEditionNamed = YEARS_WITH_EDITION.includes(new Date().getFullYear());
    return `${this.texts().prevention.providedBy}${isEditionNamed ? ' (2023)' : ''}.`;
  });

  protected readonly goOn = (): void => this.store.dispatch(go({ path: ['/prevention/patient'] }));
}
