import { Location } from '@angular/common';
import { Injectable, inject } from '@angular/core';
import {
  NavigationCancel,
  NavigationCancellationCode,
  NavigationError,
  NavigationSkipped,
  NavigationStart,
  Router,
  UrlSerializer,
} from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { Platform } from '@ionic/angular/platform';

/** Private in the kit. */
interface Swiped {
  topOutlet?: { stackCtrl: { skipTransition: boolean } };
}

type Direction = Parameters<NavController['setDirection']>;

const { Redirect, SupersededByNewNavigation } = NavigationCancellationCode;

const goesOn = (event: unknown): event is NavigationCancel =>
  event instanceof NavigationCancel && (event.code === Redirect || event.code === SupersededByNewNavigation);

const isGivenUp = (event: unknown): boolean =>
  event instanceof NavigationCancel || event instanceof NavigationError || event instanceof NavigationSkipped;

/**
 * A way that a guard leads elsewhere, or that takes the place of another, goes on as it was meant: back, or to a new
 * root. The kit forgets that, and leaves pages that are over below the new one, for the next swipe.
 */
@Injectable()
export class SteadyNavController extends NavController {
  private asked: Direction | undefined;

  constructor() {
    const router = inject(Router);
    super(inject(Platform), inject(Location), inject(UrlSerializer), router);
    let swipe: number | undefined;
    router.events.subscribe((event) => {
      const stack = (this as unknown as Swiped).topOutlet?.stackCtrl;
      if (event instanceof NavigationStart && stack?.skipTransition) swipe = event.id;
      if (goesOn(event)) {
        if (this.asked) super.setDirection(...this.asked);
        // The page that was swiped to is already there. Another one would stay hidden, and the screen white.
        if (stack && event.id === swipe) stack.skipTransition = false;
      } else if (isGivenUp(event)) {
        // The next way may lead anywhere.
        this.consumeTransition();
      }
    });
  }

  override setDirection(...asked: Direction): void {
    this.asked = asked;
    super.setDirection(...asked);
  }

  override consumeTransition(): ReturnType<NavController['consumeTransition']> {
    this.asked = undefined;
    return super.consumeTransition();
  }
}
