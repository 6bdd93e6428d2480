import { ElementRef, type Signal, effect, inject } from '@angular/core';
import type { IonContent } from '@ionic/angular/ion-content';
import type { CallbackBookingStep } from './callback-booking-step';

/** Until screen readers know that what was pressed is gone. Before, some say nothing of what comes. Milliseconds. */
const HEARD_AFTER = 200;

/** A step that takes the place of another begins at its top, and with its heading for those who listen. */
export function showFromStart(step: Signal<CallbackBookingStep>, content: Signal<IonContent>): void {
  const page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  let previous: CallbackBookingStep | undefined;
  effect(() => {
    const isNext = previous && previous !== step();
    previous = step();
    void content().scrollToTop();
    if (isNext) setTimeout(() => focusHeading(page), HEARD_AFTER);
  });
}

function focusHeading(page: HTMLElement): void {
  const own = page.querySelector<HTMLElement>('ion-content h2, ion-content vylo-page-header h1');
  const heading = own ?? page.querySelector<HTMLElement>('ion-content h1');
  if (!heading) return;
  heading.tabIndex = -1;
  heading.focus({ preventScroll: true });
}
