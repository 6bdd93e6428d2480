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
import { goTo } from '@vylo/core/navigation/go-to';
import { VyloPlusService } from '../upgrade/vylo-plus.service';

/** Heads every page of the upgrade flow, and what the profile says of it. */
@Component({
  selector: 'vylo-plus-header',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <h2 #heading>
      <span>{{ title() }}</span>
      &ngsp;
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
    const isInFlow = inject(VyloPlusService, { optional: true }) !== null;
    afterNextRender(() => {
      // The button that led here is gone.
      if (isInFlow) goTo(this.heading().nativeElement);
    });
  }
}
