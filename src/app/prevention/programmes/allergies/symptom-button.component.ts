import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { CardTrackingDirective } from '@vylo/ui/directives/card-tracking.directive';
import { IconComponent, type IconName } from '@vylo/ui/icon/icon.component';

/** A large tile with a picture above its words. */
@Component({
  selector: 'vylo-symptom-button',
  imports: [IconComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <button type="button" (click)="$event.stopPropagation(); itemClick.emit()">
      <vylo-icon size="xxxl" [name]="icon()" />
      {{ title() }}
    </button>
  `,
  styleUrl: './symptom-button.component.scss',
  hostDirectives: [{ directive: CardTrackingDirective, inputs: ['trackingLabel'] }],
})
export class SymptomButtonComponent {
  readonly icon = input.required<IconName>();
  readonly title = input.required<string>();

  readonly itemClick = output();
}
