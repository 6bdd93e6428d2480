import { Directive, type OnInit, inject, DestroyRef, input, output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Subject, throttleTime } from 'rxjs';

/** For what must happen once, however often somebody taps. */
@Directive({ selector: '[vyloPreventDoubleClick]', host: { '(click)': 'click($event)' } })
export class PreventDoubleClickDirective implements OnInit {
  private readonly destroyRef = inject(DestroyRef);
  private readonly clicks = new Subject<Event>();

  /** Milliseconds. */
  readonly throttleTime = input(500);
  readonly throttledClick = output<Event>();

  ngOnInit(): void {
    this.clicks
      .pipe(throttleTime(this.throttleTime()), takeUntilDestroyed(this.destroyRef))
      .subscribe((event) => this.throttledClick.emit(event));
  }

  protected click(event: Event): void {
    event.preventDefault();
    event.stopPropagation();
    this.clicks.next(event);
  }
}
