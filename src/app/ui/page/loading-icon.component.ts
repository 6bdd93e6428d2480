import { ChangeDetectionStrategy, Component, input } from '@angular/core';

/** The app's mark, drawing itself while something takes its time. */
@Component({
  selector: 'vylo-loading-icon',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <svg viewBox="0 0 48 48" aria-hidden="true">
      <path class="trace" d="M8 13l16 27 16-27" />
      <path pathLength="255" d="M8 13l16 27 16-27" [style.animation-duration.s]="duration()" />
      <circle cx="24" cy="11" r="6" />
    </svg>
  `,
  styles: `
    :host {
      display: inline-block;
      width: var(--vylo-icon-size);
      height: var(--vylo-icon-size);
    }

    path {
      fill: none;
      stroke: var(--vylo-color-primary);
      stroke-width: 9;
      stroke-linecap: round;
      stroke-linejoin: round;
      stroke-dasharray: 255;
      animation: vylo-loading-fill linear both;
    }

    .trace {
      stroke: var(--vylo-color-primary-tint);
      stroke-dasharray: none;
      animation: none;
    }

    circle {
      fill: var(--vylo-color-accent);
    }

    @keyframes vylo-loading-fill {
      from {
        stroke-dashoffset: 255;
      }

      to {
        stroke-dashoffset: 0;
      }
    }
  `,
})
export class LoadingIconComponent {
  /** Seconds until the mark is complete. */
  readonly duration = input.required<number>();
}
