import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Store } from '@ngrx/store';
import { ModalService } from '@vylo/core/modals/modal.service';
import { fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectInsuranceNameAndModelOrProduct, selectInsurer } from '@vylo/profile/public/profile.selectors';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ModalHeaderComponent } from '@vylo/ui/modals/modal-header.component';
import type { MedicamentTag } from '../public/medicament';
import { MedicamentLabelsComponent } from './medicament-labels.component';
import { selectIsGenericsObligatory } from './medifinder.selectors';

/** Explains why some medicines cost less, and what the labels mean. */
@Component({
  selector: 'vylo-generics-info-modal',
  imports: [ButtonComponent, MedicamentLabelsComponent, ModalHeaderComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let page = texts().medifinder.generics.infoPage;
    <vylo-modal-header [title]="texts().medifinder.common.inexpensiveAlternatives" (closeClick)="close()" />
    <p>{{ intro() }}</p>
    <vylo-medicament-labels [tags]="tags" />
    <h3>{{ page.genericsTitle }}</h3>
    <p>{{ page.genericsContent }}</p>
    <h3>{{ page.biosimilarsTitle }}</h3>
    <p>{{ page.biosimilarsContent }}</p>
    <h3>{{ page.drugsWithoutLabelTitle }}</h3>
    <p>{{ page.drugsWithoutLabelContent }}</p>
    <h3>{{ page.goodToKnowTitle }}</h3>
    <p>{{ page.goodToKnowContent }}</p>
    @if (showSetFilter()) {
      <vylo-button [buttonText]="page.setFilter" (buttonClick)="close({ setFilter: true })" />
    }
  `,
  host: { class: 'dialog stack' },
})
export class GenericsInfoModalComponent {
  private readonly modals = inject(ModalService);
  private readonly store = inject(Store);
  private readonly isObligatory = this.store.selectSignal(selectIsGenericsObligatory);
  private readonly insurer = this.store.selectSignal(selectInsurer);
  private readonly insuranceName = this.store.selectSignal(selectInsuranceNameAndModelOrProduct);

  readonly showSetFilter = input(true);

  protected readonly texts = injectTexts();
  protected readonly tags: MedicamentTag[] = ['GENERIC', 'BIOSIMILAR', 'ORIGINAL'];
  protected readonly intro = computed(() => {
    const { obligatory, voluntary } = this.texts().medifinder.generics.infoPage.intro;
    // Guests have an insurer, but no model.
    const InsuranceModelProduct = this.insuranceName() ?? this.insurer()?.name;
    return this.isObligatory() ? fillPlaceholders(obligatory, { InsuranceModelProduct }) : voluntary;
  });

  protected close(answer?: { setFilter: true }): void {
    void this.modals.dismissSilently('modal_generics_info', answer);
  }
}
