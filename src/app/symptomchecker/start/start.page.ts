import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { Store } from '@ngrx/store';
import { go } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { LegalAgreementComponent } from '@vylo/identity/widgets/legal-agreement.component';
import { selectHasValidInsuranceModel } from '@vylo/profile/public/profile.selectors';
import { FeatureStartBodyComponent } from '@vylo/services/widgets/feature-start-body.component';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';

/** Says what the symptom checker does, and asks for consent each time. */
@Component({
  selector: 'vylo-symptomchecker-start',
  imports: [
    ButtonComponent,
    FeatureStartBodyComponent,
    LegalAgreementComponent,
    PageFrameComponent,
    ServiceDirective,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame defaultHref="/">
      <vylo-feature-start-body
        featureType="SYMPTOM_CHECKER"
        [description]="description()"
        [providedBy]="texts().symptomchecker.providedBy"
      >
        <!-- On a small phone nobody would look for it further below, and the button stays grey without it. -->
        @if (!isPreviewUser()) {
          <vylo-legal-agreement
            [text]="texts().common.agree.haveReadAndAccept"
            (check)="areTermsAccepted.set($event)"
          />
        }
      </vylo-feature-start-body>
      <vylo-button
        *vyloService="'Symptomchecker'; checksCompleted: goOn"
        [buttonText]="
          isPreviewUser() ? texts().common.actions.createAccount : texts().common.actions.checkSymptom
        "
        [disabled]="!isPreviewUser() && !areTermsAccepted()"
        (buttonClick)="goOn()"
      />
    </vylo-page-frame>
  `,
})
export class SymptomcheckerStartPage {
  private readonly store = inject(Store);
  private readonly hasModel = this.store.selectSignal(selectHasValidInsuranceModel);

  protected readonly texts = injectTexts();
  protected readonly isPreviewUser = this.store.selectSignal(selectIsPreviewUser);
  protected readonly areTermsAccepted = signal(false);
  protected readonly description = computed(() => {
    const { description, descriptionWithRecommendation } = this.texts().symptomchecker.start;
    return this.hasModel() ? descriptionWithRecommendation : description;
  });

  /** Who has just come to an account has not agreed yet. */
  protected readonly goOn = (): void => {
    if (this.areTermsAccepted()) this.store.dispatch(go({ path: ['/symptomchecker/patient'] }));
  };
}
