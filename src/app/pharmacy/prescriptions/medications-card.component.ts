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
                      <table>
                        @for (timing of posology.timing; track $index) {
                          <tr>
                            <th scope="row">{{ timing.event }}</th>
                            <td>{{ timing.dose }}</td>
                          </tr>
                        }
                      </table>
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
      gap: var(--vylo-space-m);
    }

    li > div {
      min-width: 0;
    }

    vylo-icon {
      flex: none;
      margin-top: 2px;
      color: var(--vylo-color-primary);
    }

    strong,
    td {
      font: var(--vylo-text-answer);
      overflow-wrap: anywhere;
    }

    dl {
      margin-top: var(--vylo-space-s);
    }

    th {
      padding-inline-end: var(--vylo-space-l);
      font: var(--vylo-text-body);
      text-align: start;
    }
  `,
})
export class PrescriptionMedicationsCardComponent {
  protected readonly texts = injectTexts();

  readonly medications = input.required<readonly PrescriptionMedication[]>();
}
