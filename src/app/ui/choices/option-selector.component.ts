import { ChangeDetectionStrategy, Component, input } from '@angular/core';

/** Options side by side: "2" or "3" in a row, fewer where the text is too large for that. */
@Component({
  selector: 'vylo-option-selector',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '<ng-content />',
  styles: `
    :host {
      display: block;
    }

    :host(.-rows-2) {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(max(50% - 1rem, 7rem), 1fr));
      gap: 1rem;
    }

    :host(.-rows-3) {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(max(100% / 3 - 0.5rem, 4.5rem), 1fr));
      gap: 0.5rem;
    }
  `,
  host: { '[class]': '"-rows-" + numberOfRows()' },
})
export class OptionSelectorComponent {
  readonly numberOfRows = input('2');
}
