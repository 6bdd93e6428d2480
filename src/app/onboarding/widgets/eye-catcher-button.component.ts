import { ChangeDetectionStrategy, Component, effect, inject, input, signal } from '@angular/core';
import { Store } from '@ngrx/store';
import type { EyeCatcherType } from '@vylo/onboarding/public/upgrade-flow';
import { getEyeCatcherConfig } from './eye-catcher-config';
import { EyeCatcherComponent } from './eye-catcher.component';

/** Milliseconds in which a finger may still be on its way to what lay there before. */
const REST = 600;

/** An invitation that slides in at the lower edge of the page. A tap takes the step that it is about. */
@Component({
  selector: 'vylo-eye-catcher-button',
  imports: [EyeCatcherComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (type(); as type) {
      <button
        type="button"
        animate.enter="-entering"
        animate.leave="-leaving"
        [disabled]="isRising()"
        (click)="accept(type)"
      >
        <vylo-eye-catcher [eyeCatcherConfig]="getEyeCatcherConfig(type)" />
      </button>
    }
  `,
  styleUrl: './eye-catcher-button.component.scss',
})
export class EyeCatcherButtonComponent {
  private readonly store = inject(Store);

  readonly type = input<EyeCatcherType>();

  protected readonly isRising = signal(false);
  protected readonly getEyeCatcherConfig = getEyeCatcherConfig;

  constructor() {
    effect((onCleanup) => {
      this.isRising.set(this.type() !== undefined);
      const timer = setTimeout(() => this.isRising.set(false), REST);
      onCleanup(() => clearTimeout(timer));
    });
  }

  protected accept(type: EyeCatcherType): void {
    const action = getEyeCatcherConfig(type).dispatchActionOnClick?.();
    if (action) this.store.dispatch(action);
  }
}
