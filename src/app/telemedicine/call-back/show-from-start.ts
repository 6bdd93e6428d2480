import { ElementRef, Injector, type Signal, afterNextRender, effect, inject } from '@angular/core';
import type { IonContent } from '@ionic/angular/ion-content';
import { goTo } from '@vylo/core/navigation/go-to';
import { toTop } from '@vylo/core/navigation/to-top';
import type { CallbackBookingStep } from './callback-booking-step';

/** A step that takes the place of another begins at its top, and with its heading for those who listen. */
export function showFromStart(step: Signal<CallbackBookingStep>, content: Signal<IonContent>): void {
  const page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const injector = inject(Injector);
  let previous: CallbackBookingStep | undefined;
  effect(() => {
    const isNext = previous && previous !== step();
    previous = step();
    toTop(content());
    if (isNext) afterNextRender(() => focusHeading(page), { injector });
  });
}

function focusHeading(page: HTMLElement): void {
  const own = page.querySelector<HTMLElement>('ion-content h2, ion-content vylo-page-header h1');
  const heading = own ?? page.querySelector<HTMLElement>('ion-content h1');
  if (heading) goTo(heading);
}
