import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { Store } from '@ngrx/store';
import { inAppBrowserOpen } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectHasKuravo } from '@vylo/profile/public/profile.selectors';
import { LinkCardComponent } from '@vylo/ui/cards/link-card.component';

/** Articles about vaccinations, which open over the app. */
@Component({
  selector: 'vylo-vaccination-info-services',
  imports: [LinkCardComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let services = texts().vaccination.common.services;
    <h2>{{ label() }}</h2>
    @if (hasKuravo()) {
      <vylo-link-card
        icon="vylo-feature-vaccination-consultation-cost"
        [name]="services.VACCINATION_COSTS.label"
        [description]="services.VACCINATION_COSTS.note"
        (itemClick)="open(services.VACCINATION_COSTS.supportToolLink)"
      />
    }
    <vylo-link-card
      icon="vylo-feature-vaccination-consultation-questions"
      [name]="services.VACCINATION_QUESTIONS.label"
      [description]="services.VACCINATION_QUESTIONS.note"
      (itemClick)="open(services.VACCINATION_QUESTIONS.supportToolLink)"
    />
  `,
  host: { class: 'stack' },
})
export class VaccinationInfoServicesComponent {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly hasKuravo = this.store.selectSignal(selectHasKuravo);

  readonly label = input.required<string>();

  protected open(url: string): void {
    this.store.dispatch(inAppBrowserOpen({ url }));
  }
}
