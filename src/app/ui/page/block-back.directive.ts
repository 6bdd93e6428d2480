import {
  DestroyRef,
  Directive,
  ElementRef,
  type OnInit,
  booleanAttribute,
  effect,
  inject,
  input,
  output,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Config } from '@ionic/angular/config';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { Platform } from '@ionic/angular/platform';
import { BACK_BUTTON_PRIORITY } from '@vylo/core/modals/modal.service';
import { type Subscription, fromEvent } from 'rxjs';

/**
 * Anywhere on a page that can't be undone, such as "Sent": while that page shows, neither the phone's back
 * button nor a swipe leads back to the filled form.
 */
@Directive({ selector: '[vyloBlockBack]' })
export class BlockBackDirective implements OnInit {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly destroyRef = inject(DestroyRef);
  private readonly outlet = inject(IonRouterOutlet, { optional: true });
  private readonly platform = inject(Platform);
  private readonly canSwipe = inject(Config).getBoolean('swipeBackEnabled', true);
  private backButton: Subscription | undefined;
  private wasBlocked = false;

  readonly isBlocked = input(true, { alias: 'vyloBlockBack', transform: booleanAttribute });
  /** The page asks before it closes. The phone's button waits for the answer, a swipe is over before the question. */
  readonly asksFirst = input(false, { transform: booleanAttribute });
  /** Only the phone's button is for the page: a swipe can't go one step back, and nothing gets lost when it leaves. */
  readonly letsSwipe = input(false, { transform: booleanAttribute });
  /** The phone's button was pressed: a page with several steps goes one back. */
  readonly backPress = output();

  constructor() {
    // Does not run while another page covers this one.
    effect(() => this.block(this.isBlocked()));
    this.destroyRef.onDestroy(() => this.block(false));
  }

  ngOnInit(): void {
    const page = this.element.closest('ion-router-outlet > *');
    if (!page) return;
    const on = (event: string) => fromEvent(page, event).pipe(takeUntilDestroyed(this.destroyRef));
    on('ionViewDidEnter').subscribe(() => this.block(this.isBlocked()));
    on('ionViewWillLeave').subscribe(() => this.block(false));
  }

  private block(isBlocked: boolean): void {
    // The page before gives the swipe free while this one already comes in: say it again each time.
    if (this.outlet && !this.letsSwipe() && (isBlocked || this.wasBlocked)) {
      this.outlet.swipeGesture = this.canSwipe && !isBlocked;
    }
    this.wasBlocked = isBlocked;
    if (isBlocked && !this.asksFirst()) {
      this.backButton ??= this.platform.backButton.subscribeWithPriority(BACK_BUTTON_PRIORITY, () =>
        this.backPress.emit(),
      );
    } else {
      this.backButton?.unsubscribe();
      this.backButton = undefined;
    }
  }
}
