import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, booleanAttribute, computed, input, output } from '@angular/core';
import { SwissDatePipe } from '@vylo/core/dates/swiss-date.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { formatInsuranceCardNumber } from '../../public/insurance-card-number-rules';
import { isGatekeeperModel } from '../../public/insurance-product-rules';
import { canShowInsuranceModelName, insuranceModelName } from '../../public/insurance-text-resolvers';
import { getInsurerName } from '../../public/insurer-lookup';
import type { BasicInsurance } from '../../public/user-profile';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { ShowWhenDirective } from '../show-when.directive';

/** What the app knows of somebody's basic insurance. */
@Component({
  selector: 'vylo-insurance-card',
  imports: [ButtonComponent, CardComponent, NgTemplateOutlet, ShowWhenDirective, SwissDatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './insurance-card.component.html',
  styleUrl: './insurance-card.component.scss',
})
export class InsuranceCardComponent {
  readonly insurance = input<BasicInsurance | null>();
  readonly showAsCard = input(true, { transform: booleanAttribute });
  readonly showInsurerAndCardNumber = input(true, { transform: booleanAttribute });
  readonly showEditButton = input(false, { transform: booleanAttribute });
  readonly showGatekeeper = input(false, { transform: booleanAttribute });
  readonly showGateKeeperLink = input(false, { transform: booleanAttribute });
  readonly showFamilyPracticeNotLoaded = input(false, { transform: booleanAttribute });
  readonly showFamilyPracticeNotLoadedAsError = input(false, { transform: booleanAttribute });

  readonly editInsuranceData = output();
  readonly showGateKeeperDetails = output();

  protected readonly texts = injectTexts();
  protected readonly insurerName = computed(() => getInsurerName(this.insurance()?.insurerId));
  protected readonly cardNumber = computed(() => formatInsuranceCardNumber(this.insurance()?.cardId));
  protected readonly canShowGatekeeper = computed(
    () => this.showGatekeeper() && isGatekeeperModel(this.insurance()),
  );
  protected readonly canShowGatekeeperLink = computed(() => {
    const { gkProviderId, gkProviderInfo } = this.insurance() ?? {};
    return this.showGateKeeperLink() && Boolean(gkProviderId && gkProviderInfo);
  });
  protected readonly canShowModel = computed(() => canShowInsuranceModelName(this.insurance()));
  protected readonly modelName = computed(() => insuranceModelName(this.insurance(), this.texts()));
}
