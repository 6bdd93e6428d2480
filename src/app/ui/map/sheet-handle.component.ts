import { ChangeDetectionStrategy, Component, ElementRef, inject, model } from '@angular/core';

/** Pixels from which on a movement is meant. */
const MEANT = 24;

/** With it a finger pulls the sheet around it down, and up again. Keys have the buttons of the sheet. */
@Component({
  selector: 'vylo-sheet-handle',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '',
  host: {
    'aria-hidden': 'true',
    '(pointerdown)': 'take($event)',
    '(pointermove)': 'pull($event)',
    '(pointerup)': 'letGo($event)',
    '(pointercancel)': 'hold()',
  },
  styles: `
    :host {
      display: flex;
      justify-content: center;
      padding-block: var(--vylo-space-s);
      margin-block-start: calc(-1 * var(--vylo-space-s));
      cursor: grab;
      touch-action: none;
    }

    :host::before {
      width: var(--vylo-target-size);
      height: 0.25rem;
      border-radius: 0.125rem;
      background: var(--vylo-color-neutral-60);
      content: '';
    }
  `,
})
export class SheetHandleComponent {
  private readonly handle = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  /** Where the finger has touched it. */
  private start: number | undefined;

  readonly isRaised = model(true);

  protected take({ clientY, pointerId }: PointerEvent): void {
    this.start = clientY;
    this.handle.setPointerCapture(pointerId);
  }

  protected pull({ clientY }: PointerEvent): void {
    if (this.start !== undefined) this.move(Math.max(0, clientY - this.start));
  }

  protected letGo({ clientY }: PointerEvent): void {
    const way = clientY - (this.start ?? clientY);
    this.hold();
    if (Math.abs(way) >= MEANT) this.isRaised.set(way < 0);
  }

  protected hold(): void {
    this.start = undefined;
    this.move(0);
  }

  private move(way: number): void {
    this.handle.parentElement?.style.setProperty('translate', way ? `0 ${way}px` : null);
  }
}
