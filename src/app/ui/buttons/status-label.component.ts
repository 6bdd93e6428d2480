import { ChangeDetectionStrategy, Component, input } from '@angular/core';

export type StatusLabelColor =
  | ''
  | '-green'
  | '-green-light'
  | '-orange'
  | '-grey'
  | '-red'
  | '-red-light'
  | '-verified'
  | '-linen'
  | '-cobranding'
  | '-state-active'
  | '-state-green-light'
  | '-state-processing'
  | '-state-redeemed'
  | '-state-red-light'
  | '-state-expired'
  | '-state-verified';

export interface StatusLabel {
  text: string;
  color?: StatusLabelColor;
}

@Component({
  selector: 'vylo-status-label',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `{{ text() }}`,
  styleUrl: './status-label.component.scss',
  host: { '[class]': 'color()' },
})
export class StatusLabelComponent {
  readonly text = input<string>();
  readonly color = input<StatusLabelColor>('');
}
