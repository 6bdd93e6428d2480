import { Injectable, Injector, inject } from '@angular/core';
import { Platform } from '@ionic/angular/platform';
import type { ActionSheetOptions, OverlayEventDetail } from '@ionic/core/components';
import { logger } from '@vylo/core/logger/logger';
import { injectIsShown } from '@vylo/core/navigation/is-shown';
import { EMPTY, type Observable, defer } from 'rxjs';
import { catchError } from 'rxjs/operators';
import { LazyFilesService } from './lazy-files.service';
import { BACK_BUTTON_PRIORITY, leaveTopOverlay } from './modal.service';

interface Presentation {
  sheet?: HTMLIonActionSheetElement;
  answer: Promise<OverlayEventDetail>;
}

const loadController = async () =>
  (await import('@ionic/angular/action-sheet-controller')).ActionSheetController;

/** Lists of what can be done, from the lower edge of the screen. */
@Injectable({ providedIn: 'root' })
export class ActionSheetService {
  private readonly files = inject(LazyFilesService);
  private readonly injector = inject(Injector);
  private readonly isShown = injectIsShown();
  private readonly platform = inject(Platform);
  /** On the screen or on their way there. */
  private readonly presentations = new Set<Promise<Presentation>>();

  /**
   * Delivers role and data of the chosen button once and completes. Who taps beside the sheet answers "backdrop".
   * Completes without an answer when the sheet cannot be shown.
   */
  openForResult<T = unknown>(options: ActionSheetOptions): Observable<OverlayEventDetail<T>> {
    return defer(() => this.ask(options)).pipe(
      catchError((error: unknown) => {
        logger.error(`Failed to open action sheet with id '${options.id}'`, error);
        void this.files.tell(error);
        return EMPTY;
      }),
    );
  }

  closeForSessionEnd(): void {
    for (const presentation of this.presentations) {
      presentation.then(
        ({ sheet }) => sheet?.dismiss(undefined, 'cancel'),
        () => undefined,
      );
    }
  }

  private async ask(options: ActionSheetOptions): Promise<OverlayEventDetail> {
    const backButton = this.platform.backButton.subscribeWithPriority(BACK_BUTTON_PRIORITY, leaveTopOverlay);
    const presentation = this.present(options);
    this.presentations.add(presentation);
    try {
      return await (
        await presentation
      ).answer;
    } finally {
      this.presentations.delete(presentation);
      backButton.unsubscribe();
    }
  }

  private async present(options: ActionSheetOptions): Promise<Presentation> {
    const controller = await this.files.load(loadController);
    // Who has gone to the emergency numbers meanwhile keeps them.
    if (this.isShown('/sos')) return { answer: Promise.resolve({ role: 'cancel' }) };
    const { buttons, tapped } = hearTaps(options.buttons);
    const sheet = await this.injector.get(controller).create({ ...options, buttons });
    const closed = sheet.onWillDismiss();
    return { sheet, answer: Promise.race([tapped, sheet.present().then(() => closed)]) };
  }
}

/**
 * Right at the tap a browser lets a file be chosen or a window open, and not later. The sheet itself answers only when
 * it has risen.
 */
function hearTaps(options: ActionSheetOptions['buttons']) {
  let answer: (button: OverlayEventDetail) => void;
  const tapped = new Promise<OverlayEventDetail>((resolve) => (answer = resolve));
  const buttons = options.map((option) => {
    const button = typeof option === 'string' ? { text: option } : option;
    const handler = () => {
      answer({ role: button.role, data: button.data as unknown });
      return button.handler?.();
    };
    return { ...button, handler };
  });
  return { buttons, tapped };
}
