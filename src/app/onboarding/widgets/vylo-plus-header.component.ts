import {
  ChangeDetectionStrategy,
  Component,
  type ElementRef,
  afterNextRender,
  booleanAttribute,
  inject,
  input,
  viewChild,
} from '@angular/core';
import { VyloPlusService } from '../upgrade/vylo-plus.service';

/** Heads every page of the upgrade flow, and what the profile says of it. */
@Component({
  selector: 'vylo-plus-header',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <h2 #heading tabindex="-1">
      <span>{{ title() }}</span>
      <strong [class.-error]="error()">{{ subtitle() }}</strong>
    </h2>
  `,
  styleUrl: './vylo-plus-header.component.scss',
})
export class VyloPlusHeaderComponent {
  private readonly heading = viewChild.required<ElementRef<HTMLElement>>('heading');

  readonly title = input<string>();
  readonly subtitle = input<string>();
  readonly error = input(false, { transform: booleanAttribute });

  constructor() {
    // The button that led to this page is gone; readers go on from here.
    const isInFlow = inject(VyloPlusService, { optional: true }) !== null;
    afterNextRender(() => {
      if (isInFlow) this.heading().nativeElement.focus();
    });
  }
}
