import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { type Action, Store } from '@ngrx/store';
import { go } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { VaccinationConsultationActions } from '../../public/vaccination-consultation.actions';
import { ConsultationPageComponent } from './consultation-page.component';

export type ConsultationStep = 'step1' | 'step2' | 'step3';

const CONSULTATION = '/vaccination/consultation';
const STEPS: Readonly<Record<ConsultationStep, { back: string; next: Action[] }>> = {
  step1: {
    back: `${CONSULTATION}/steps`,
    next: [VaccinationConsultationActions.resetState(), go({ path: [CONSULTATION, 'intent'] })],
  },
  step2: { back: `${CONSULTATION}/intent`, next: [go({ path: [CONSULTATION, 'documents'] })] },
  step3: { back: `${CONSULTATION}/documents`, next: [VaccinationConsultationActions.startTelmedBooking()] },
};

/** Says what comes in the next step. */
@Component({
  selector: 'vylo-vaccination-consultation-step-start',
  imports: [CardComponent, ConsultationPageComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-consultation-page [heading]="words().title" [defaultHref]="back" (next)="goOn()">
      <vylo-card>
        <p>{{ words().description }}</p>
      </vylo-card>
    </vylo-consultation-page>
  `,
})
export class VaccinationStepStartPage {
  private readonly store = inject(Store);
  private readonly step = inject(ActivatedRoute).snapshot.data['step'] as ConsultationStep;
  private readonly texts = injectTexts();

  protected readonly words = computed(() => this.texts().vaccination.consultation[this.step]);
  protected readonly back = STEPS[this.step].back;

  protected goOn(): void {
    for (const action of STEPS[this.step].next) this.store.dispatch(action);
  }
}
