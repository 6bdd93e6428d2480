import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { injectTexts } from '@vylo/core/texts/texts';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { IconComponent } from '@vylo/ui/icon/icon.component';
import type { PrescriptionMedication } from '../public/prescription';

/** What is prescribed, and how to take it. */
@Component({
  selector: 'vylo-prescription-medications-card',
  imports: [CardComponent, IconComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let labels = texts().wallet.prescription.detail;
    <vylo-card>
      <ul>
        @for (medication of medications(); track $index) {
          <li>
            <vylo-icon name="vylo-feature-medication-s" />
            <div>
              <strong>{{ medication.name }}</strong>
              @if (medication.posology; as posology) {
                <dl class="labelled-values">
                  @if (posology.timing?.length) {
                    <dt>{{ labels.frequencyAndDosage }}</dt>
                    <dd>
                      <dl>
                        @for (timing of posology.timing; track $index) {
                          <div>
                            <dt>{{ timing.event }}</dt>
                            <dd>{{ timing.dose }}</dd>
                          </div>
                        }
                      </dl>
                    </dd>
                  }
                  @if (posology.comment) {
                    <dt>{{ labels.comments }}</dt>
                    <dd>{{ posology.comment }}</dd>
                  }
                </dl>
              }
            </div>
          </li>
        }
      </ul>
    </vylo-card>
  `,
  styles: `
    :host {
      display: block;
    }

    ul {
      display: grid;
      gap: var(--vylo-space-l);
      margin: 0;
      padding: 0;
      list-style: none;
    }

    li {
      display: flex;
      flex-wrap: wrap;
      gap: var(--vylo-space-xs) var(--vylo-space-m);
    }

    /* With large letters it takes the whole width: names and doses stay in one piece. */
    li > div {
      flex: 1 1 10rem;
      min-width: 0;
    }

    vylo-icon {
      flex: none;
      margin-top: 2px;
      color: var(--vylo-color-primary);
    }

    strong,
    dd dd {
      font: var(--vylo-text-answer);
      overflow-wrap: anywhere;
    }

    .labelled-values {
      margin-top: var(--vylo-space-s);
    }

    dd dl {
      display: grid;
      gap: var(--vylo-space-s);
      margin: 0;
    }

    /* A dose that has no room beside its time goes below it. */
    dd dl > div {
      display: flex;
      flex-wrap: wrap;
      align-items: baseline;
      column-gap: var(--vylo-space-m);
    }

    dd dt {
      min-width: 4rem;
      color: inherit;
      font: var(--vylo-text-body);
    }
  `,
})
export class PrescriptionMedicationsCardComponent {
  protected readonly texts = injectTexts();

  readonly medications = input.required<readonly PrescriptionMedication[]>();
}
