import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { PlaceholderPipe } from '@vylo/core/texts/placeholder.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { InsuranceModelActions } from '@vylo/onboarding/public/insurance-model.actions';
import { selectVavurInsuranceData } from '@vylo/onboarding/public/insurance-model.store';
import { getClusterName } from '@vylo/profile/public/insurer-lookup';
import { VyloPlusHeaderComponent } from '@vylo/onboarding/widgets/vylo-plus-header.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { IconComponent } from '@vylo/ui/icon/icon.component';
import { LegalAgreementComponent } from '@vylo/identity/widgets/legal-agreement.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { VyloPlusService } from '../upgrade/vylo-plus.service';
import { injectKeptUntilClosed } from './kept-until-closed';

/** May the insurer see how the app is used? */
@Component({
  selector: 'vylo-insurance-model-data-sharing-consent',
  imports: [
    ButtonComponent,
    IconComponent,
    LegalAgreementComponent,
    PageFrameComponent,
    PlaceholderPipe,
    VyloPlusHeaderComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let words = texts().auth.profile.dataSharing.consentPage;
    <vylo-page-frame headless>
      <vylo-plus-header
        [title]="texts().vyloPlus.eyeCatcher.COMPLETE_PROFILE.subtitle"
        [subtitle]="words.title"
      />
      <vylo-icon name="vylo-status-verified" size="xxxl" />
      <vylo-legal-agreement
        [showCheckbox]="false"
        [text]="words.body | placeholder: { insurer: clusterName() }"
      />
      <!-- Both weigh the same: nobody is led to a yes. -->
      <vylo-button type="secondary" [buttonText]="texts().common.actions.accept" (buttonClick)="accept()" />
      <vylo-button
        data-back-button
        type="secondary"
        [buttonText]="words.maybeLater"
        (buttonClick)="decline()"
      />
    </vylo-page-frame>
  `,
  styles: `
    vylo-icon {
      align-self: center;
      color: var(--vylo-color-primary);
    }
  `,
})
export class InsuranceModelDataSharingConsentPage {
  private readonly store = inject(Store);
  private readonly vavurInsuranceData = injectKeptUntilClosed(selectVavurInsuranceData);

  protected readonly texts = injectTexts();
  protected readonly clusterName = computed(() => getClusterName(this.vavurInsuranceData()?.insurerId));

  constructor() {
    inject(VyloPlusService).updateHeader({
      nextButton: { textFn: ({ common }) => common.actions.accept, onClick: () => this.accept() },
    });
  }

  protected accept(): void {
    this.store.dispatch(InsuranceModelActions.dataSharingConsentGiven());
  }

  protected decline(): void {
    this.store.dispatch(InsuranceModelActions.dataSharingConsentDeclined());
  }
}
