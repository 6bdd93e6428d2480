import { DestroyRef, Directive, ElementRef, type Signal, computed, inject, input } from '@angular/core';
import {
  type TrackingBusinessObject,
  toTrackingLabel,
  trackUiEvent,
  trackingLabelFromElement,
} from '@vylo/core/tracking/ui-event-tracking';
import { logger } from '@vylo/core/logger/logger';
import { SlideHost, SwiperSlideDirective } from './swiper-slide.directive';

/** One face of a card that can be turned over. What shows the face provides itself as this. */
export abstract class CardFace {
  abstract readonly active: Signal<boolean>;
}

interface TrackedCard {
  object?: TrackingBusinessObject;
  label?: string;
}

const card = (entity_id: string, entity_type: string, label?: string): TrackedCard => ({
  object: { entity_id, entity_type },
  label,
});

/** Reports taps on a card and, inside a carousel, when it comes into view and leaves it. */
@Directive({
  selector: '[vyloCardTracking]',
  // A card that keeps its clicks to itself says so by `itemClick`.
  host: { '(click)': 'reportTap()', '(itemClick)': 'reportTap()' },
})
export class CardTrackingDirective {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly slide = inject(SwiperSlideDirective, { optional: true });
  private readonly face = inject(CardFace, { optional: true });

  readonly trackingObject = input<TrackingBusinessObject>();
  readonly trackingLabel = input<string>();
  // Names of people and practices are never sent.
  readonly pharmacy = input<{ id: string }>();
  readonly doctor = input<{ id: string }>();
  readonly medicament = input<{ productNumber: string | number; description: string }>();
  readonly sos = input<{ phonenumber: string; label: string }>();
  readonly spotlight = input<{ id: string }>();

  private readonly tracked = computed<TrackedCard>(() => {
    const [pharmacy, doctor, medicament] = [this.pharmacy(), this.doctor(), this.medicament()];
    const [sos, spotlight] = [this.sos(), this.spotlight()];
    if (pharmacy) return card(pharmacy.id, 'pharmacy', 'pharmacy_name');
    if (doctor) return card(doctor.id, 'doctor', 'doctor_name');
    if (medicament) return card(String(medicament.productNumber), 'medication', medicament.description);
    if (sos) return card(sos.phonenumber, 'emergency_numbers', sos.label);
    if (spotlight) return card(spotlight.id, 'spotlight', this.trackingLabel());
    return { object: this.trackingObject(), label: this.trackingLabel() };
  });

  constructor() {
    const slideHost = inject(SlideHost, { optional: true });
    if (!this.slide || !slideHost) return;
    const following = slideHost.slideChange.subscribe(({ activeIndex, previousIndex }) => {
      try {
        this.reportSlideChange(activeIndex, previousIndex);
      } catch (error) {
        logger.error('Error in swiper slide change tracking', error);
        following.unsubscribe();
      }
    });
    inject(DestroyRef).onDestroy(() => following.unsubscribe());
  }

  protected reportTap(): void {
    this.report({ component_event: 'card_select' });
  }

  private reportSlideChange(activeIndex: number, previousIndex: number): void {
    if (this.face && !this.face.active()) return;
    if (activeIndex === this.slide?.index) {
      this.report({ component_event: 'card_state', start_state: 'hidden', end_state: 'visible' });
    } else if (previousIndex === this.slide?.index) {
      this.report({ component_event: 'card_state', start_state: 'visible', end_state: 'hidden' });
    }
  }

  private report(event: { component_event: string; start_state?: string; end_state?: string }): void {
    const { object, label } = this.tracked();
    trackUiEvent({
      element: this.element,
      schema: {
        trigger: 'select',
        component: 'card',
        label: toTrackingLabel(label) || trackingLabelFromElement(this.element),
        ...event,
      },
      businessObjects: object ? [object] : [],
    });
  }
}
