import { NgTemplateOutlet } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  type TemplateRef,
  afterNextRender,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { SwiperComponent } from '@vylo/ui/carousel/swiper.component';
import { SwiperSlideDirective } from '@vylo/ui/directives/swiper-slide.directive';
import type { PlacedResult } from './group-by-place';

/** What there is at one place of a map, to be leafed through. */
@Component({
  selector: 'vylo-place-results',
  imports: [ButtonComponent, NgTemplateOutlet, SwiperComponent, SwiperSlideDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (results().length > 1) {
      <div class="steps">
        <vylo-button
          iconOnly
          type="transparent"
          icon="vylo-essential-chevron-left"
          [buttonText]="texts().common.map.previousResult"
          [disabled]="index() === 0"
          (buttonClick)="swiper().swiperRef?.slidePrev()"
        />
        <p aria-live="polite">{{ index() + 1 }} / {{ results().length }}</p>
        <vylo-button
          iconOnly
          type="transparent"
          icon="vylo-essential-chevron"
          [buttonText]="texts().common.map.nextResult"
          [disabled]="index() === results().length - 1"
          (buttonClick)="swiper().swiperRef?.slideNext()"
        />
      </div>
    }
    <vylo-swiper centeredSlides [spaceBetween]="8" (activeIndexChange)="index.set($event)">
      @for (result of results(); track result.id) {
        <ng-container *vyloSwiperSlide>
          <ng-container [ngTemplateOutlet]="card()" [ngTemplateOutletContext]="{ $implicit: result }" />
        </ng-container>
      }
    </vylo-swiper>
  `,
  styles: `
    :host {
      display: block;
    }

    .steps {
      display: flex;
      align-items: center;
      justify-content: center;
    }

    vylo-button {
      margin: 0;
    }
  `,
})
export class PlaceResultsComponent {
  protected readonly texts = injectTexts();
  protected readonly swiper = viewChild.required(SwiperComponent);

  readonly results = input.required<readonly PlacedResult[]>();
  readonly card = input.required<TemplateRef<unknown>>();

  protected readonly index = signal(0);

  constructor() {
    // The pin that was chosen with a key is drawn anew: the focus would be lost with it.
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    afterNextRender(() =>
      element.querySelector<HTMLElement>('vylo-card button')?.focus({ preventScroll: true }),
    );
  }
}
