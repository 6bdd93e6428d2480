import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { injectTexts } from '@vylo/core/texts/texts';
import { BadgeComponent } from '@vylo/ui/buttons/badge.component';
import { ButtonComponent, type ButtonType } from '@vylo/ui/buttons/button.component';
import { CobrandingLogoComponent } from '@vylo/home/widgets/cobranding-logo.component';
import { ImageButtonComponent } from '@vylo/ui/buttons/image-button.component';
import { StatusLabelComponent, type StatusLabelColor } from '@vylo/ui/buttons/status-label.component';
import { TileButtonComponent } from '@vylo/ui/buttons/tile-button.component';
import { IconComponent } from '@vylo/ui/icon/icon.component';

@Component({
  selector: 'vylo-debug-buttons',
  imports: [
    BadgeComponent,
    ButtonComponent,
    CobrandingLogoComponent,
    IconComponent,
    ImageButtonComponent,
    StatusLabelComponent,
    TileButtonComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './debug-buttons.component.html',
  styleUrl: './debug-section.scss',
  host: { class: 'stack' },
})
export class DebugButtonsComponent {
  protected readonly texts = injectTexts();
  protected readonly types: ButtonType[] = [
    'primary',
    'secondary',
    'other',
    'transparent',
    'danger',
    'danger-yes',
  ];
  protected readonly colors: StatusLabelColor[] = [
    '',
    '-green',
    '-green-light',
    '-orange',
    '-red',
    '-red-light',
    '-verified',
    '-linen',
    '-cobranding',
  ];
  protected readonly taps = signal(0);

  protected countTap(): void {
    this.taps.update((taps) => taps + 1);
  }
}
