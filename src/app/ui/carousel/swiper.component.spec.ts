import { ChangeDetectionStrategy, Component, signal, viewChildren } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { SwiperSlideDirective } from '@vylo/ui/directives/swiper-slide.directive';
import { setUpApp } from '../../../testing/app';
import { SwiperComponent } from './swiper.component';

@Component({
  imports: [SwiperComponent, SwiperSlideDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-swiper [pagination]="{ clickable: true }">
      @for (card of cards(); track card) {
        <p *vyloSwiperSlide>{{ card }}</p>
      }
    </vylo-swiper>
  `,
})
class HostComponent {
  readonly cards = signal(['loading']);
  readonly slides = viewChildren(SwiperSlideDirective);
}

describe('carousel', () => {
  it('numbers its slides anew when they change', async () => {
    setUpApp();
    const fixture = TestBed.createComponent(HostComponent);
    await fixture.whenStable();
    const page = fixture.nativeElement as HTMLElement;
    expect(page.querySelectorAll('button')).toHaveLength(0);

    const { cards, slides } = fixture.componentInstance;
    for (const shown of [
      ['a', 'b', 'c'],
      ['b', 'c'],
    ]) {
      cards.set(shown);
      await fixture.whenStable();
      expect(slides().map(({ index }) => index)).toEqual(shown.map((_, index) => index));
      expect([...page.querySelectorAll('[data-slide-index]')].map((slide) => slide.textContent)).toEqual(
        shown,
      );
      expect(page.querySelectorAll('button')).toHaveLength(shown.length);
    }
  });
});
