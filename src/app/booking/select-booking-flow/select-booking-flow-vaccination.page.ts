import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { Store } from '@ngrx/store';
import { go } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectIsVaccinationPrescriptionById } from '@vylo/dossier/public/dossier.selectors';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { CheckboxComponent } from '@vylo/ui/choices/checkbox.component';
import { AccordionComponent } from '@vylo/ui/lists/accordion.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { HyperlinkPipe } from '@vylo/ui/rich-text/hyperlink.pipe';
import { VACCINATION_SERVICE_KEYS } from '../public/health-service-type';
import { injectPrescriptionId } from './address';

/** Which vaccinations the user wants. */
@Component({
  selector: 'vylo-select-booking-flow-vaccination',
  imports: [
    AccordionComponent,
    ButtonComponent,
    CardComponent,
    CheckboxComponent,
    HyperlinkPipe,
    NoticeComponent,
    PageFrameComponent,
    ServiceDirective,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './select-booking-flow-vaccination.page.html',
})
export class SelectBookingFlowVaccinationPage {
  private readonly store = inject(Store);
  private readonly prescriptionId = injectPrescriptionId();

  protected readonly texts = injectTexts();
  protected readonly vaccinations = VACCINATION_SERVICE_KEYS;
  /** By their names in addresses, in the order in which they were ticked. */
  protected readonly chosen = signal<readonly string[]>([]);
  protected readonly query = computed(() => ({ prescriptionId: this.prescriptionId() }));

  private readonly isPrescribed = computed(() =>
    this.store.selectSignal(selectIsVaccinationPrescriptionById(this.prescriptionId())),
  );
  protected readonly notice = computed(() => {
    const { common, selectBookingFlow } = this.texts();
    return this.isPrescribed()()
      ? selectBookingFlow.vaccination.vaccinationPrescriptionHint
      : common.service.labels.paidFeature;
  });
  protected readonly faq = computed(() => {
    const { common, consultation } = this.texts().vaccination;
    const { label, furtherQuestions, vaccInPharmacyAndCosts } = consultation.intent.FAQ;
    const link = `<a href="${common.services.VACCINATION_COSTS.supportToolLink}">${furtherQuestions}</a>`;
    return {
      label,
      title: vaccInPharmacyAndCosts.question,
      text: `${vaccInPharmacyAndCosts.text}<p>${link}</p>`,
    };
  });

  protected readonly goOn = (): void => {
    const query = { ...this.query(), services: this.chosen() };
    this.store.dispatch(go({ path: ['/select-booking-flow/vaccination/condition'], query }));
  };

  protected choose(key: string, isWanted: boolean): void {
    this.chosen.update((chosen) => [...chosen.filter((each) => each !== key), ...(isWanted ? [key] : [])]);
  }
}
