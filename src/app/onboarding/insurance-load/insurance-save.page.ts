import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { Store } from '@ngrx/store';
import { PlaceholderPipe } from '@vylo/core/texts/placeholder.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { ExperimentDefinitions } from '@vylo/home/public/experiments';
import { selectExperiment } from '@vylo/home/public/layout.store';
import { InsuranceModelActions } from '@vylo/onboarding/public/insurance-model.actions';
import { selectSave, selectVavurInsuranceData } from '@vylo/onboarding/public/insurance-model.store';
import { getClusterName } from '@vylo/profile/public/insurer-lookup';
import { selectInsuranceId } from '@vylo/profile/public/profile.selectors';
import { InsuranceCardComponent } from '@vylo/profile/widgets/insurance-card/insurance-card.component';
import { VyloPlusHeaderComponent } from '@vylo/onboarding/widgets/vylo-plus-header.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CheckboxComponent } from '@vylo/ui/choices/checkbox.component';
import { LegalAgreementComponent } from '@vylo/identity/widgets/legal-agreement.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { VyloPlusService } from '../upgrade/vylo-plus.service';
import { injectKeptUntilClosed } from './kept-until-closed';
import { SkipButtonComponent } from './skip-button.component';

/** Shows what the card registry knows, and keeps it if the user agrees. */
@Component({
  selector: 'vylo-insurance-save',
  imports: [
    ButtonComponent,
    CheckboxComponent,
    InsuranceCardComponent,
    LegalAgreementComponent,
    PageFrameComponent,
    PlaceholderPipe,
    ReactiveFormsModule,
    SkipButtonComponent,
    VyloPlusHeaderComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './insurance-save.page.html',
})
export class InsuranceSavePage {
  private readonly store = inject(Store);
  private readonly storedInsurerId = this.store.selectSignal(selectInsuranceId);

  protected readonly texts = injectTexts();
  protected readonly save = this.store.selectSignal(selectSave);
  protected readonly vavurInsuranceData = injectKeptUntilClosed(selectVavurInsuranceData);
  protected readonly clusterName = computed(() => getClusterName(this.vavurInsuranceData()?.insurerId));
  protected readonly storedClusterName = computed(() => getClusterName(this.storedInsurerId()));
  protected readonly acceptTerms = signal(false);
  /** Who takes part is asked here; the others on a page of its own, once the details are saved. */
  protected readonly dataSharingExperiment = this.store.selectSignal(
    selectExperiment(ExperimentDefinitions.DATA_SHARING_CONSENT),
  );
  protected readonly dataSharingConsent = new FormControl(false, { nonNullable: true });

  constructor() {
    inject(VyloPlusService).updateHeader({
      nextButton: {
        textFn: ({ common }) => common.actions.save,
        disabled: computed(() => !this.acceptTerms()),
        onClick: () => this.saveDetails(),
      },
    });
  }

  protected saveDetails(): void {
    const loaded = this.vavurInsuranceData();
    if (!loaded) return;
    const dataSharingConsent = this.dataSharingExperiment() && this.dataSharingConsent.value;
    this.store.dispatch(
      InsuranceModelActions.saveInsuranceModelClicked({ basicInsurance: { ...loaded, dataSharingConsent } }),
    );
  }
}
