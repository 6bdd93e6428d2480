import { NgTemplateOutlet } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  contentChildren,
  forwardRef,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { TRACKING_EVENT, type UiTrackingEvent } from '@vylo/core/tracking/ui-event-tracking';
import { LinkCardComponent } from '@vylo/ui/cards/link-card.component';
import { setUpApp } from '../../../testing/app';
import { CardFace, CardTrackingDirective } from './card-tracking.directive';
import { SlideHost, SwiperSlideDirective } from './swiper-slide.directive';

@Component({
  selector: 'vylo-test-carousel',
  imports: [NgTemplateOutlet],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (slide of slides(); track slide) {
      <ng-container [ngTemplateOutlet]="slide.template" />
    }
  `,
  providers: [{ provide: SlideHost, useExisting: forwardRef(() => CarouselComponent) }],
})
class CarouselComponent {
  readonly slides = contentChildren(SwiperSlideDirective);
  readonly slideChange = output<{ activeIndex: number; previousIndex: number }>();

  goTo(activeIndex: number, previousIndex: number): void {
    this.slides().forEach((slide, index) => (slide.index = index));
    this.slideChange.emit({ activeIndex, previousIndex });
  }
}

const isFaceShown = signal(true);

@Component({
  imports: [CardTrackingDirective, CarouselComponent, LinkCardComponent, SwiperSlideDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-test-carousel>
      <p vyloCardTracking *vyloSwiperSlide [spotlight]="{ id: 'a' }">First card</p>
      <p vyloCardTracking *vyloSwiperSlide [spotlight]="{ id: 'b' }">Second card</p>
    </vylo-test-carousel>
    <div vyloCardTracking [doctor]="{ id: '7' }">Dr. Muster</div>
    <vylo-link-card name="Report" trackingLabel="document" />
  `,
  viewProviders: [{ provide: CardFace, useValue: { active: isFaceShown } }],
})
class HostComponent {
  readonly carousel = viewChild.required(CarouselComponent);
}

async function setUp() {
  setUpApp();
  const fixture = TestBed.createComponent(HostComponent);
  await fixture.whenStable();
  const sent: string[] = [];
  const listen = (event: Event) => {
    const { schema, businessObjects } = (event as CustomEvent<UiTrackingEvent>).detail;
    const object = businessObjects?.map(({ entity_type, entity_id }) => `${entity_type} ${entity_id}`);
    sent.push([schema.component_event, schema.label, schema.end_state, ...(object ?? [])].join(', '));
  };
  document.addEventListener(TRACKING_EVENT, listen);
  onTestFinished(() => document.removeEventListener(TRACKING_EVENT, listen));
  return { host: fixture.componentInstance, element: fixture.nativeElement as HTMLElement, sent };
}

describe('card tracking', () => {
  it('names the doctor by number only', async () => {
    const { element, sent } = await setUp();
    element.querySelector('div')?.click();
    expect(sent).toEqual(['card_select, doctor_name, , doctor 7']);
  });

  it('hears a card that keeps its clicks to itself once', async () => {
    const { element, sent } = await setUp();
    element.querySelector<HTMLElement>('vylo-link-card button')?.click();
    expect(sent).toEqual(['card_select, document, ']);
  });

  it('tells which card of a carousel came into view and which one left', async () => {
    const { host, sent } = await setUp();
    host.carousel().goTo(1, 0);
    expect(sent).toEqual([
      'card_state, First card, hidden, spotlight a',
      'card_state, Second card, visible, spotlight b',
    ]);
  });

  it('says nothing of a card that shows its other side', async () => {
    const { host, sent } = await setUp();
    isFaceShown.set(false);
    host.carousel().goTo(1, 0);
    isFaceShown.set(true);
    expect(sent).toEqual([]);
  });
});
