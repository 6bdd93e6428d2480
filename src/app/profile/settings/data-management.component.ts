/*
 * Shows the user's choices about sharing personal data and hands changes to the store as actions.
 * What the view needs is read from the store as signals or derived from them, and the class holds
 * no copy of its own. So a click alone moves nothing on the screen: the new state comes back
 * through the selectors, and a refused change needs no undoing here.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { PlaceholderPipe } from '@vylo/core/texts/placeholder.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { isKuravoDataExchangeSettingsAvailable } from '../public/insurance-product-rules';
import { InsurerCluster, clusterNames } from '../public/insurer-registry';
import { ProfileActions } from '../public/profile.actions';
import {
  selectBasicInsurance,
  selectDataManagement,
  selectDataSharingConsent,
  selectHasVavurLoaded,
  selectInsuranceCluster,
  selectKycTransaction,
} from '../public/profile.selectors';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { ToggleComponent } from '@vylo/ui/choices/toggle.component';
import { ListItemComponent } from '@vylo/ui/lists/list-item.component';
import { LegalAgreementComponent } from '@vylo/identity/widgets/legal-agreement.component';
import { HyperlinkPipe } from '@vylo/ui/rich-text/hyperlink.pipe';
import { kycLook } from './kyc-look';

/** Who may know what of the user. The switches move once the backend has taken the choice. */
@Component({
  selector: 'vylo-data-management',
  imports: [
    CardComponent,
    HyperlinkPipe,
    LegalAgreementComponent,
    ListItemComponent,
    PlaceholderPipe,
    ServiceDirective,
    ToggleComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './data-management.component.html',
  host: { class: 'stack' },
})
export class DataManagementComponent {
  private readonly store = inject(Store);
  private readonly insurance = this.store.selectSignal(selectBasicInsurance);
  private readonly cluster = this.store.selectSignal(selectInsuranceCluster);
  private readonly hasVavurLoaded = this.store.selectSignal(selectHasVavurLoaded);
  private readonly kycTransaction = this.store.selectSignal(selectKycTransaction);
  private readonly dataManagement = this.store.selectSignal(selectDataManagement);

  protected readonly texts = injectTexts();
  protected readonly consent = this.store.selectSignal(selectDataSharingConsent);
  /**
   * Without a transaction kycLook takes its default branch, so a check that was never begun gives
   * the note for not verified and a chevron.
   */
  protected readonly kyc = computed(() => kycLook(this.kycTransaction(), this.texts()));
  /**
   * With no cluster in the store the name under NONE is taken, so the lookup has a key while the
   * insurance is still missing.
   */
  protected readonly insurer = computed(() => clusterNames[this.cluster() ?? InsurerCluster.NONE]);
  /** Who was never asked is asked elsewhere. */
  protected readonly hasConsentChoice = computed(
    () => this.hasVavurLoaded() && typeof this.consent() === 'boolean',
  );
  protected readonly canExchangeData = computed(() =>
    isKuravoDataExchangeSettingsAvailable(this.insurance()),
  );
  protected readonly isExchangingData = computed(() => this.dataManagement()?.kuravo ?? false);

  protected toggleConsent(): void {
    // Sends the opposite of what the store holds, not of what was clicked last. Two quick clicks
    // while it still says true both ask for false, rather than one undoing the other.
    this.store.dispatch(ProfileActions.dataSharingConsentToggled({ dataSharingConsent: !this.consent() }));
  }

  /**
   * Goes one way: this class can end the exchange but has nothing to start it.
   */
  protected stopDataExchange(): void {
    this.store.dispatch(ProfileActions.deactivateDataExchangeClicked());
  }
}
