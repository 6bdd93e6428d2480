import { Directive, type OutputRef, TemplateRef, inject } from '@angular/core';

/** What the content of a slide may know of the carousel around it; the carousel provides itself as this. */
export abstract class SlideHost {
  abstract readonly slideChange: OutputRef<{ activeIndex: number; previousIndex: number }>;
}

/** Marks the template of one slide. */
@Directive({ selector: '[vyloSwiperSlide]' })
export class SwiperSlideDirective {
  readonly template = inject<TemplateRef<void>>(TemplateRef);

  /** From 0; the carousel counts anew whenever its slides change. */
  index = 0;
}
