import { NgTemplateOutlet } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  EventEmitter,
  Output,
  booleanAttribute,
  input,
  output,
} from '@angular/core';
import { injectTexts } from '@vylo/core/texts/texts';
import { IconComponent, type IconName } from '@vylo/ui/icon/icon.component';

@Component({
  selector: 'vylo-chip',
  imports: [IconComponent, NgTemplateOutlet],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './chip.component.html',
  styleUrl: './chip.component.scss',
  host: { '[class.-outline]': 'outline()', '[style.--chip-color]': 'color()' },
})
export class ChipComponent {
  protected readonly texts = injectTexts();

  readonly label = input<string>();
  readonly color = input<string>();
  readonly icon = input<IconName>();
  readonly outline = input(false, { transform: booleanAttribute });
  readonly dismissible = input(false, { transform: booleanAttribute });

  /** Only a chip that somebody listens to is a button. */
  @Output() readonly chipClick = new EventEmitter<void>();
  readonly dismiss = output();
}
