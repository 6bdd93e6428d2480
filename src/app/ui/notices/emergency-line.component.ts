import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { injectTexts } from '@vylo/core/texts/texts';

/** Wherever somebody is held up, they find the number all the same. */
@Component({
  selector: 'vylo-emergency-line',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<p [innerHTML]="texts().common.emergency[text()]"></p>`,
  styles: `
    :host {
      display: block;
    }

    :host-context(ion-header) {
      padding: 0 var(--vylo-page-padding) var(--vylo-space-s);
    }

    :host-context(ion-footer) {
      margin-bottom: var(--vylo-space-s);
      text-align: center;
    }
  `,
})
export class EmergencyLineComponent {
  /** Where people search or wait: also somebody to talk to. */
  readonly text = input<'call' | 'nothingFound'>('call');

  protected readonly texts = injectTexts();
}
