/**
 * The moving part of a carousel, and what its callers steer it by. The browser itself scrolls the strip and lets the
 * slides snap into place; this knows which slide that is.
 */
export class SlideStrip {
  activeIndex = 0;
  previousIndex = 0;
  /** Slides that pass by on the way there don't count. */
  private destination: number | null = null;

  constructor(
    private readonly element: HTMLElement,
    private readonly isCentered: () => boolean,
    private readonly slideChanged: () => void,
  ) {
    const letUserSteer = () => {
      this.destination = null;
      // Browsers decide before the first move where it ends.
      this.snap();
    };
    for (const kind of ['pointerdown', 'wheel', 'keydown'])
      element.addEventListener(kind, letUserSteer, { passive: true });
    element.addEventListener('scroll', () => this.follow(), { passive: true });
    // Safari looks for what has the focus a moment later, and would end a move that has begun.
    element.addEventListener('focusin', ({ target }) =>
      requestAnimationFrame(() => this.showReached(target as HTMLElement)),
    );
  }

  get isBeginning(): boolean {
    return this.activeIndex === 0;
  }

  get isEnd(): boolean {
    return this.activeIndex >= this.slides.length - 1;
  }

  slideNext(): void {
    this.slideTo(this.activeIndex + 1);
  }

  slidePrev(): void {
    this.slideTo(this.activeIndex - 1);
  }

  slideTo(index: number, behavior: ScrollBehavior = 'auto'): void {
    const wanted = Math.max(0, Math.min(index, this.slides.length - 1));
    const slide = this.slides[wanted];
    if (!slide) return;
    const left = this.placeOf(slide);
    // Where nothing moves, nothing tells of the arrival.
    this.destination = Math.abs(left - this.element.scrollLeft) < 1 ? null : wanted;
    if (behavior !== 'instant') this.snap();
    this.element.scrollTo({ left, behavior });
    this.activate(wanted);
  }

  /** At once, from 0 for the first slide to 1 for the last. */
  setProgress(progress: number): void {
    this.slideTo(Math.round(progress * (this.slides.length - 1)), 'instant');
  }

  /** After a change of what the slides hold or of the room they have: the active one is in its place again. */
  update(): void {
    const [first] = this.slides;
    if (!first?.offsetWidth) return;
    const room = this.isCentered() ? (this.element.clientWidth - first.offsetWidth) / 2 : 0;
    this.element.style.setProperty('--edge', `${Math.max(0, room)}px`);
    // Safari would snap to the slide that was there before, or to any while a page opens. Whoever moves it allows it
    // again.
    this.element.style.scrollSnapType = 'none';
    this.slideTo(this.activeIndex, 'instant');
  }

  private get slides(): HTMLElement[] {
    return [...this.element.children] as HTMLElement[];
  }

  /** How far the strip is scrolled when the slide is in its place. */
  private placeOf(slide: HTMLElement): number {
    return slide.offsetLeft - (this.isCentered() ? (this.element.clientWidth - slide.offsetWidth) / 2 : 0);
  }

  /** The browser itself doesn't move for a slide of which an edge can be seen. */
  private showReached(control: HTMLElement): void {
    const index = this.slides.findIndex((slide) => slide.contains(control));
    if (index >= 0 && control.matches(':focus-visible')) this.slideTo(index);
  }

  private snap(): void {
    this.element.style.scrollSnapType = 'x mandatory';
  }

  private follow(): void {
    this.snap();
    const distances = this.slides.map((slide) => Math.abs(this.placeOf(slide) - this.element.scrollLeft));
    const nearest = distances.indexOf(Math.min(...distances));
    if (nearest === this.destination) this.destination = null;
    if (this.destination === null) this.activate(nearest);
  }

  private activate(index: number): void {
    if (index === this.activeIndex) return;
    this.previousIndex = this.activeIndex;
    this.activeIndex = index;
    this.slideChanged();
  }
}
