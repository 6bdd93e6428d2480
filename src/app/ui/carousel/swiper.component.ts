import { NgTemplateOutlet } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  type ElementRef,
  afterNextRender,
  afterRenderEffect,
  booleanAttribute,
  contentChildren,
  effect,
  forwardRef,
  inject,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { SlideHost, SwiperSlideDirective } from '@vylo/ui/directives/swiper-slide.directive';
import { SlideStrip } from './slide-strip';

/** Cards beside each other, to be leafed through. Each slide is a template with `vyloSwiperSlide`. */
@Component({
  selector: 'vylo-swiper',
  imports: [NgTemplateOutlet],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './swiper.component.html',
  styleUrl: './swiper.component.scss',
  providers: [{ provide: SlideHost, useExisting: forwardRef(() => SwiperComponent) }],
})
export class SwiperComponent implements SlideHost {
  private readonly strip = viewChild.required<ElementRef<HTMLElement>>('strip');

  readonly spaceBetween = input(0);
  readonly centeredSlides = input(false, { transform: booleanAttribute });
  readonly initialSlide = input(0);
  /** "auto": slides are as wide as what they hold. */
  readonly slidesPerView = input<number | 'auto'>(1);
  /** Shows a dot for each slide. */
  readonly pagination = input<{ clickable: true }>();

  readonly slideChange = output<SlideStrip>();
  readonly activeIndexChange = output<number>();

  /** Steers the carousel; there once it is drawn. */
  swiperRef?: SlideStrip;

  protected readonly slides = contentChildren(SwiperSlideDirective);
  protected readonly activeIndex = signal(0);

  constructor() {
    const destroyed = inject(DestroyRef);
    effect(() => this.slides().forEach((slide, index) => (slide.index = index)));
    afterNextRender(() => {
      const element = this.strip().nativeElement;
      const strip = new SlideStrip(element, this.centeredSlides, () => this.report(strip));
      const resizing = new ResizeObserver(() => strip.update());
      resizing.observe(element);
      destroyed.onDestroy(() => resizing.disconnect());
      this.swiperRef = strip;
      strip.update();
      strip.slideTo(this.initialSlide(), 'instant');
    });
    afterRenderEffect(() => {
      this.slides();
      this.swiperRef?.update();
    });
  }

  private report(strip: SlideStrip): void {
    this.activeIndex.set(strip.activeIndex);
    this.slideChange.emit(strip);
    this.activeIndexChange.emit(strip.activeIndex);
  }
}
