import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { injectTexts } from '@vylo/core/texts/texts';
import { IconComponent } from '@vylo/ui/icon/icon.component';

/** What guides the user over the camera's picture. It shows only while a barcode is scanned. */
@Component({
  selector: 'vylo-scanner-ui',
  imports: [IconComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <header>
      <button type="button" [attr.aria-label]="texts().common.actions.close" (click)="cancelScan.emit()">
        <vylo-icon name="vylo-essential-back" size="xl" />
      </button>
      <h1>{{ title() }}</h1>
    </header>
    <div class="scanner-backdrop">
      <div class="top"></div>
      <div class="left"></div>
      <div class="right"></div>
      <div class="bottom"></div>
    </div>
  `,
  styles: `
    header {
      display: flex;
      align-items: center;
      min-height: 68px;
      padding-top: var(--ion-safe-area-top, 0px);
      background: var(--vylo-color-white);
    }

    button {
      display: grid;
      place-items: center;
      width: var(--vylo-target-size);
      height: var(--vylo-target-size);
    }

    h1 {
      font: var(--vylo-text-heading);
    }
  `,
  host: { class: 'scanner-ui' },
})
export class ScannerUiComponent {
  protected readonly texts = injectTexts();

  readonly title = input.required<string>();

  readonly cancelScan = output();
}
