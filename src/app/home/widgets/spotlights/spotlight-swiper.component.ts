import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { Spotlight } from '../../public/layout-config';
import { SwiperComponent } from '@vylo/ui/carousel/swiper.component';
import { SwiperSlideDirective } from '@vylo/ui/directives/swiper-slide.directive';
import { SpotlightWrapperComponent } from './spotlight-wrapper.component';

/** The spotlight cards beside each other, over the whole width of the page. */
@Component({
  selector: 'vylo-spotlight-swiper',
  imports: [SpotlightWrapperComponent, SwiperComponent, SwiperSlideDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-swiper slidesPerView="auto" [spaceBetween]="8" centeredSlides [pagination]="{ clickable: true }">
      @for (spotlight of spotlights(); track spotlight.id) {
        <vylo-spotlight-wrapper *vyloSwiperSlide [spotlight]="spotlight" [step]="$index" />
      }
    </vylo-swiper>
  `,
  styles: `
    :host {
      display: block;
      container-type: inline-size;
      margin-inline: calc(-1 * var(--vylo-page-padding));
    }

    vylo-spotlight-wrapper {
      width: calc(100cqw - 2 * var(--vylo-page-padding));
    }
  `,
})
export class SpotlightSwiperComponent {
  readonly spotlights = input<readonly Spotlight[]>([]);
}
