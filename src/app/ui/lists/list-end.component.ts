import { ChangeDetectionStrategy, Component, DestroyRef, ElementRef, inject, output } from '@angular/core';

/** Stands below a long list that is drawn piece by piece, and asks for the next piece before the user gets there. */
@Component({
  selector: 'vylo-list-end',
  template: '',
  changeDetection: ChangeDetectionStrategy.OnPush,
  styles: `
    /* Reaches up over the last rows, so that it is seen one screen early. */
    :host {
      display: block;
      height: 100vh;
      margin-top: -100vh;
      visibility: hidden;
      pointer-events: none;
    }
  `,
})
export class ListEndComponent {
  readonly near = output();

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const observer = new IntersectionObserver((entries) => {
      if (!entries.at(-1)?.isIntersecting) return;
      this.near.emit();
      // One piece may not be enough: looks again.
      observer.unobserve(element);
      observer.observe(element);
    });
    observer.observe(element);
    inject(DestroyRef).onDestroy(() => observer.disconnect());
  }
}
