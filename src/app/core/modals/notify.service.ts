import { Injectable, Injector, inject } from '@angular/core';
import { DOUBLE_TAP } from '../device/second-tap';
import { trackUiEvent } from '../tracking/ui-event-tracking';
import { logger } from '@vylo/core/logger/logger';
import { ToastDuration } from './toast-duration';

/** Milliseconds that a message shows at least. */
const TIME_TO_READ = 2000;
/** Milliseconds for each character, so that slow readers reach the end, too. */
const TIME_PER_CHARACTER = 100;

/** Pixels above the content of every page, and around a message. */
const TOOLBAR = 56;
const MARGIN = 10;

type Kind = 'error' | 'success';

const nearTop = (selector: string) =>
  [...document.querySelectorAll<HTMLElement>(selector)].find((element) => {
    const { left, top, bottom, height } = element.getBoundingClientRect();
    const isNearTop = height > 0 && top >= 0 && bottom < window.innerHeight / 3;
    // Pages below the one that shows have titles, too. While a window changes its step nothing in it can be hit.
    const isInSight = () =>
      element.closest('.untouchable') !== null ||
      element.contains(document.elementFromPoint(left + 1, top + height / 2));
    return isNearTop && isInSight();
  });

/**
 * Messages come below the page's title and, where there is room, what belongs to it. Without a title in sight they
 * leave the toolbar free, which holds the ways out.
 */
const whatStaysFree = () => {
  const title = nearTop('h1, h2');
  const header = title?.closest<HTMLElement>('ion-header, header');
  const leavesRoom = header && header.getBoundingClientRect().bottom < (window.innerHeight * 2) / 3;
  return (leavesRoom ? header : title) ?? nearTop('ion-header');
};

/** With large letters a long message is higher than the screen. It scrolls. */
const leaveRoom = (toast: HTMLElement, pixels: number): void =>
  toast.style.setProperty('--vylo-message-room', `${pixels - 2 * MARGIN}px`);

/** The emergency number stays free before all: what would cover it goes where there is more room, above or below. */
function place(toast: HTMLIonToastElement): void {
  const anchor = whatStaysFree();
  toast.positionAnchor = anchor;
  const start = anchor?.getBoundingClientRect().bottom ?? TOOLBAR;
  leaveRoom(toast, window.innerHeight - start);
  // Only what is drawn has a height. Nobody sees it yet.
  toast.classList.remove('overlay-hidden');
  const height = toast.shadowRoot?.querySelector<HTMLElement>('.toast-wrapper')?.offsetHeight ?? 0;
  // While a window closes, the page below it has a line of its own.
  const lines = [...document.querySelectorAll<HTMLElement>('vylo-emergency-line')]
    .map((line) => ({ line, box: line.getBoundingClientRect() }))
    .filter(({ box }) => box.height > 0 && box.bottom > 0 && box.top < window.innerHeight)
    .sort((one, other) => one.box.top - other.box.top);
  const [first, last] = [lines[0], lines.at(-1)];
  const isCovered = lines.some(({ box }) => box.bottom > start && box.top < start + height + 2 * MARGIN);
  if (!first || !last || !isCovered) return;
  const above = first.box.top;
  const below = window.innerHeight - last.box.bottom;
  toast.position = below > above ? 'top' : 'bottom';
  toast.positionAnchor = below > above ? last.line : first.line;
  leaveRoom(toast, Math.max(above, below));
}

/** Messages that come above the page and go by themselves, most of them below its title. */
@Injectable({ providedIn: 'root' })
export class NotifyService {
  private readonly injector = inject(Injector);
  /** Fetched after the first screen, but at once: messages have to show without a connection, too. */
  private readonly kit = import('@ionic/angular/toast-controller');
  /** Without a connection every tap has the same to say: once is enough, until it could be read. Since when, by text. */
  private readonly shown = new Map<string, number>();
  /** What is in sight, and since when. */
  private readonly inSight = new Map<HTMLIonToastElement, { kind: Kind; since: number }>();

  notifyError(message: string, duration: ToastDuration = ToastDuration.LONG): Promise<void> {
    return this.notify('error', { message, duration, color: 'danger' });
  }

  notifySuccess(message: string, duration: ToastDuration = ToastDuration.STANDARD): Promise<void> {
    return this.notify('success', { message, duration, color: 'success' });
  }

  /** Who reads "could not be saved" beside "saved" saves again. */
  endReadErrors(): void {
    this.endRead('error');
  }

  /** Nobody else may read them, nor what is only being made. */
  endAll(): void {
    this.shown.clear();
    for (const toast of this.inSight.keys()) void toast.dismiss();
  }

  /** Whether a message is in sight, or only being made. */
  isTelling(): boolean {
    return this.shown.size > 0;
  }

  /** It is no longer true, read or not. */
  end(message: string): void {
    for (const toast of this.inSight.keys()) if (toast.message === message) void toast.dismiss();
  }

  private endRead(...kinds: Kind[]): void {
    for (const [toast, { kind, since }] of this.inSight) {
      if (kinds.includes(kind) && Date.now() - since >= TIME_TO_READ) void toast.dismiss();
    }
  }

  private async notify(
    kind: Kind,
    options: { message: string; duration: ToastDuration; color: string },
  ): Promise<void> {
    const asked = Date.now();
    if (asked - (this.shown.get(options.message) ?? -Infinity) < TIME_TO_READ) return;
    this.shown.set(options.message, asked);
    try {
      const { ToastController } = await this.kit;
      const toast = await this.injector.get(ToastController).create({
        ...options,
        duration: Math.max(options.duration, TIME_TO_READ + options.message.length * TIME_PER_CHARACTER),
        position: 'top',
      });
      // All have ended meanwhile.
      if (this.shown.get(options.message) !== asked) {
        toast.remove();
        return;
      }
      // Not before: a form may have closed meanwhile, and its title with it.
      place(toast);
      // A message may cover what is to be tried again. The second half of a double tap takes no message away unread.
      const since = Date.now();
      toast.addEventListener('click', () => {
        if (Date.now() - since >= DOUBLE_TAP) void toast.dismiss();
      });
      toast.onDidDismiss().then(() => {
        if (this.shown.get(options.message) === asked) this.shown.delete(options.message);
        this.inSight.delete(toast);
      });
      this.endRead('error', 'success');
      this.inSight.set(toast, { kind, since });
      await toast.present();
      trackUiEvent({
        element: toast,
        schema: {
          trigger: 'display',
          // Some messages name a person, a document or what somebody should do at once.
          label: kind,
          component: 'notification',
          component_event: 'notification_display',
        },
      });
    } catch (error) {
      this.shown.delete(options.message);
      logger.error('Failed to show a message', error);
    }
  }
}
