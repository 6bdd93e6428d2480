import { Injectable, inject } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { ModalController } from '@ionic/angular/modal-controller';
import { Platform } from '@ionic/angular/platform';
import type { ModalOptions } from '@ionic/angular/common';
import type { OverlayEventDetail } from '@ionic/core/components';
import { logTrackingProblem } from '../tracking/log-tracking-problem';
import { trackUiEvent } from '../tracking/ui-event-tracking';
import { logger } from '@vylo/core/logger/logger';
import { injectIsShown } from '@vylo/core/navigation/is-shown';
import { type Observable, ReplaySubject, defer } from 'rxjs';
import { filter, finalize } from 'rxjs/operators';
import { type AppModalOptions, type LazyComponent, ModalPriority } from './app-modal-options';
import { LazyFilesService } from './lazy-files.service';
import { WaitingService } from './waiting.service';

interface QueuedModal {
  options: AppModalOptions;
  result: ReplaySubject<OverlayEventDetail>;
}

interface Presentation {
  modal: HTMLIonModalElement;
  /** The answer; none when the modal never came up. */
  result: Promise<OverlayEventDetail | undefined>;
}

/** Pages listen with the same one. Among equals the newest listener wins, which is what lies on top. */
export const BACK_BUTTON_PRIORITY = 10_000;

/**
 * Opens every modal. Those that are asked for a result come one at a time, the most important first, and none while
 * the emergency numbers show, but for those that open above others.
 */
@Injectable({ providedIn: 'root' })
export class ModalService {
  private readonly controller = inject(ModalController);
  private readonly files = inject(LazyFilesService);
  private readonly platform = inject(Platform);
  private readonly isShown = injectIsShown();
  private readonly waiting = inject(WaitingService);

  /** Highest priority first. */
  private modalQueue: QueuedModal[] = [];
  /** Opened for a result and not closed yet: at most one from the queue, and the blockers. */
  private readonly active = new Set<QueuedModal>();
  /** Every modal that is on the screen or on its way there. */
  private readonly presentations = new Map<Promise<Presentation>, AppModalOptions>();

  constructor() {
    inject(Router)
      .events.pipe(filter((event) => event instanceof NavigationEnd))
      .subscribe(() => this.processQueue());
    // Ionic asks for the width only once a modal has risen: a keyboard that closes before would leave the page of a
    // tablet small, in a black frame.
    document.addEventListener('ionModalWillPresent', ({ target }) => {
      Object.assign(target ?? {}, { currentViewIsPortrait: window.innerWidth < 768 });
      for (const kind of ['touchstart', 'mousedown'])
        target?.addEventListener(kind, keepToPage, { passive: true });
    });
  }

  /** Presents at once, outside the queue. */
  async open(options: AppModalOptions): Promise<HTMLIonModalElement> {
    return (await this.present(options)).modal;
  }

  /**
   * Delivers the answer once and completes; completes without one when the modal cannot be shown.
   * An open modal stays when nobody waits for its answer any more; one that still waits is dropped.
   */
  openForResult<T = unknown>(options: AppModalOptions): Observable<OverlayEventDetail<T>> {
    const entry: QueuedModal = { options, result: new ReplaySubject(1) };
    const answer$ = entry.result.pipe(
      finalize(() => (this.modalQueue = this.modalQueue.filter((waiting) => waiting !== entry))),
    );
    const isBlocked =
      [...this.active].some((other) => other.options.blockOthers) || this.mustWaitForHelp(options);
    if (options.priority === ModalPriority.BLOCKER && !isBlocked) {
      let isStarted = false;
      return defer(() => {
        if (!isStarted) void this.presentModal(entry);
        isStarted = true;
        return answer$;
      });
    }
    this.modalQueue = [...this.modalQueue, entry].sort(byPriority);
    this.processQueue();
    return answer$;
  }

  /** Without an id the top modal closes. One that still waits will not open. */
  async dismiss(id?: string, data?: unknown, role?: string): Promise<boolean> {
    const [coming] = [...this.presentations].find(([, options]) => id && options.id === id) ?? [];
    // The modal itself waits until it is there; the controller would not find it yet.
    if (coming) return (await coming).modal.dismiss(data, role);
    this.modalQueue.find(({ options }) => id && options.id === id)?.result.complete();
    return (await this.controller.getTop()) ? this.controller.dismiss(data, role, id) : false;
  }

  async dismissSilently(id: string, data?: unknown, role?: string): Promise<void> {
    try {
      await this.dismiss(id, data, role);
    } catch (error) {
      logger.error(`Failed to dismiss modal with id '${id}'`, error);
    }
  }

  /** Whoever is asked or waits gets the answer "cancel", so that nobody's data stays above the login page. */
  closeForSessionEnd(): void {
    const cancelled = this.modalQueue.filter(({ options }) => !options.outlivesSession);
    this.modalQueue = this.modalQueue.filter(({ options }) => options.outlivesSession);
    for (const { result } of cancelled) {
      result.next({ role: 'cancel' });
      result.complete();
    }
    for (const [presentation, options] of this.presentations) {
      if (!options.outlivesSession) presentation.then(({ modal }) => forceClose(modal), ignore);
    }
  }

  private processQueue(): void {
    if (this.active.size > 0 || this.isShown('/sos')) return;
    const next = this.modalQueue.shift();
    if (next) void this.presentModal(next);
  }

  private async presentModal(entry: QueuedModal): Promise<void> {
    this.active.add(entry);
    const answer = await this.present(entry.options)
      .then(({ modal, result }) => {
        modal.addEventListener('ionModalWillPresent', () => this.letHelpGoFirst(entry, modal));
        return result;
      })
      .catch((error: unknown) => logOpenFailure(entry.options, error));
    this.active.delete(entry);
    if (!this.modalQueue.includes(entry)) {
      if (answer) entry.result.next(answer);
      entry.result.complete();
    }
    this.processQueue();
  }

  private mustWaitForHelp({ priority, blockOthers }: AppModalOptions): boolean {
    return this.isShown('/sos') && (priority !== ModalPriority.BLOCKER || blockOthers === true);
  }

  /** Whoever tapped the emergency numbers while a modal was on its way never sees it there: it waits once more. */
  private letHelpGoFirst(entry: QueuedModal, modal: HTMLIonModalElement): void {
    if (!this.mustWaitForHelp(entry.options)) return;
    if (entry.result.observed) this.modalQueue = [entry, ...this.modalQueue].sort(byPriority);
    modal.animated = false;
    modal.style.visibility = 'hidden';
    void forceClose(modal);
  }

  private present(options: AppModalOptions): Promise<Presentation> {
    const presentation = this.create(options).then((modal) => ({
      modal,
      result: this.untilClosed(modal, options),
    }));
    const forget = () => this.presentations.delete(presentation);
    this.presentations.set(presentation, options);
    presentation.then(({ result }) => result).then(forget, forget);
    return presentation;
  }

  private async create({ component, card, ...options }: AppModalOptions): Promise<HTMLIonModalElement> {
    // A popup lies in the middle and doesn't step back. The one of a login is still closing when the next card comes.
    const covered = card
      ? ([...document.querySelectorAll<HTMLElement>('ion-modal:not(.popup, .overlay-hidden)')].at(-1) ??
        document.querySelector<HTMLElement>('ion-router-outlet'))
      : undefined;
    return this.controller.create({
      ...options,
      component: isLazy(component) ? await this.fetch(component) : component,
      presentingElement: covered ?? undefined,
    });
  }

  private async fetch({ load }: LazyComponent): Promise<ModalOptions['component']> {
    try {
      return await this.waiting.during(this.files.load(load));
    } catch (error) {
      void this.files.tell(error);
      throw error;
    }
  }

  private async untilClosed(
    modal: HTMLIonModalElement,
    options: AppModalOptions,
  ): Promise<OverlayEventDetail | undefined> {
    const isClosed = options.immediateResult ? modal.onWillDismiss() : modal.onDidDismiss();
    const backButton = this.takeBackButton(options);
    modal.addEventListener('ionModalWillPresent', () => nameAfterHeading(modal), { once: true });
    // The next step has a heading of its own, which takes the focus.
    modal.addEventListener('focusin', () => nameAfterHeading(modal));
    this.setFooterHeightVar(modal);
    this.dispatchUserInteractionEvent(modal, options, 'modal_display');
    try {
      await modal.present();
      this.setFooterHeightVar(modal);
      const answer = await isClosed;
      this.dispatchUserInteractionEvent(modal, options, 'modal_dismiss');
      return answer;
    } catch (error) {
      modal.remove();
      return logOpenFailure(options, error);
    } finally {
      backButton?.unsubscribe();
    }
  }

  /**
   * The kit leaves the back button to the pages behind when a modal may not be left.
   * Only a sheet that lets the user go on with the page behind it does that here.
   */
  private takeBackButton({ backdropBreakpoint }: AppModalOptions): { unsubscribe(): void } | undefined {
    if (backdropBreakpoint) return undefined;
    return this.platform.backButton.subscribeWithPriority(BACK_BUTTON_PRIORITY, leaveTopOverlay);
  }

  private setFooterHeightVar(modal: HTMLIonModalElement): void {
    const height = modal.querySelector('ion-footer')?.offsetHeight;
    if (height) modal.style.setProperty('--modal-footer-height', `${height}px`);
  }

  private dispatchUserInteractionEvent(
    modal: HTMLIonModalElement,
    { id, component }: AppModalOptions,
    event: 'modal_display' | 'modal_dismiss',
  ): void {
    if (!id) logTrackingProblem('DataLibrary: Modal id is not defined', component);
    trackUiEvent({
      element: modal,
      schema: {
        trigger: event === 'modal_display' ? 'display' : 'select',
        label: id ?? '!unmapped_value!',
        component: 'modal',
        component_event: event,
      },
    });
  }
}

const priorityOf = ({ options }: QueuedModal): number => options.priority ?? ModalPriority.LOW;
const byPriority = (a: QueuedModal, b: QueuedModal): number => priorityOf(b) - priorityOf(a);

const isLazy = (component: AppModalOptions['component']): component is LazyComponent =>
  typeof component === 'object' && component !== null && 'load' in component;

const ignore = (): void => undefined;

function logOpenFailure({ id }: AppModalOptions, error: unknown): undefined {
  logger.error(`Failed to open modal with id '${id}'`, error);
}

/** Screen readers announce a dialog by its name. */
function nameAfterHeading(modal: HTMLIonModalElement): void {
  const heading = modal.querySelector('h1, h2, ion-title')?.textContent?.trim();
  if (heading) modal.shadowRoot?.querySelector('[role="dialog"]')?.setAttribute('aria-label', heading);
}

async function forceClose(modal: HTMLIonModalElement): Promise<void> {
  modal.canDismiss = true;
  await modal.dismiss(undefined, 'cancel');
}

/**
 * Where a dialog scrolls as a whole, as on a phone that lies on its side, the kit takes the swipe back up for "close":
 * it only asks whether the column has scrolled. It listens at the same element, but later.
 */
function keepToPage(event: Event): void {
  if ((event.target as Element).closest('.ion-page')?.scrollTop) event.stopImmediatePropagation();
}

export function topOverlay(): HTMLIonModalElement | undefined {
  const overlays = document.querySelectorAll<HTMLIonModalElement>(
    'ion-alert, ion-action-sheet, ion-loading, ion-modal, ion-popover',
  );
  return [...overlays].filter(({ classList }) => !classList.contains('overlay-hidden')).at(-1);
}

/** For a page that opens from outside. What may not be left, or asks before, stays above it. */
export async function leaveOverlays(): Promise<void> {
  const top = topOverlay();
  if (top?.backdropDismiss && (await top.dismiss(undefined, 'backdrop'))) await leaveOverlays();
}

/** What a back button does while anything lies above the page. */
export function leaveTopOverlay(): void {
  const top = topOverlay();
  if (top?.backdropDismiss) void top.dismiss(undefined, 'backdrop');
  // What may not be closed can still name the button that leads on.
  else top?.querySelector<HTMLElement>('[data-back-button] button')?.click();
}
