import { Injectable, inject } from '@angular/core';
import { AnimationController } from '@ionic/angular/animation-controller';
import type { Animation, OverlayEventDetail } from '@ionic/core/components';
import { ModalPriority } from '@vylo/core/modals/app-modal-options';
import { ModalService } from '@vylo/core/modals/modal.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { LOCKSCREEN_MODAL_ID } from '@vylo/identity/public/lock-screen.store';
import { type Observable, defer } from 'rxjs';
import { switchMap } from 'rxjs/operators';

/** By this role and no other does the lock screen close, whatever else closes modals. */
const UNLOCKED = 'unlocked';

@Injectable({ providedIn: 'root' })
export class LockScreenService {
  private readonly animations = inject(AnimationController);
  private readonly modals = inject(ModalService);
  private readonly texts = injectTexts();

  /** Emits when it has closed. */
  showLockScreen(): Observable<OverlayEventDetail> {
    return defer(() => import('./lock-screen.component')).pipe(
      switchMap(({ LockScreenComponent }) =>
        this.modals.openForResult({
          id: LOCKSCREEN_MODAL_ID,
          component: LockScreenComponent,
          htmlAttributes: { 'aria-label': this.texts().auth.loginFaster.unlockApp },
          priority: ModalPriority.BLOCKER,
          // The lock screen goes only when the app is unlocked, or nothing would show afterwards.
          outlivesSession: true,
          backdropDismiss: false,
          canDismiss: (_data: unknown, role?: string) => Promise.resolve(role === UNLOCKED),
          enterAnimation: (modal: HTMLElement) => this.fade(modal),
          leaveAnimation: (modal: HTMLElement) => this.fade(modal).direction('reverse'),
        }),
      ),
    );
  }

  async hideLockScreen(): Promise<void> {
    await this.modals.dismiss(LOCKSCREEN_MODAL_ID, undefined, UNLOCKED);
  }

  private fade(modal: HTMLElement): Animation {
    return this.animations
      .create()
      .addElement(modal.shadowRoot?.querySelector('.modal-wrapper') ?? modal)
      .duration(100)
      .easing('ease-out')
      .keyframes([
        { offset: 0, opacity: '0', transform: 'scale(1)' },
        { offset: 1, opacity: '1', transform: 'scale(1)' },
      ]);
  }
}
