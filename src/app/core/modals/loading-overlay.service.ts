import { Injectable, Injector, inject } from '@angular/core';
import type { LoadingOptions } from '@ionic/core/components';
import { logger } from '@vylo/core/logger/logger';
import { injectTexts } from '@vylo/core/texts/texts';
import { type Observable, defer } from 'rxjs';

/** A spinner over the whole screen; one at a time. */
@Injectable({ providedIn: 'root' })
export class LoadingOverlayService {
  private readonly injector = inject(Injector);
  private readonly texts = injectTexts();
  /** Held from the moment it is asked for, so that an early `hide` finds it. */
  private overlay: Promise<HTMLIonLoadingElement> | undefined;

  async show(options: LoadingOptions): Promise<void> {
    if (this.overlay) throw new Error('A previous loading overlay still exists');
    const overlay = this.present(options);
    this.overlay = overlay;
    try {
      await overlay;
    } catch (error) {
      if (this.overlay === overlay) this.overlay = undefined;
      throw error;
    }
  }

  async hide(): Promise<void> {
    const overlay = this.overlay;
    this.overlay = undefined;
    await (await overlay)?.dismiss();
  }

  async hideSilently(): Promise<void> {
    await this.hide().catch((error: unknown) => logger.error('failed to hide loading overlay', error));
  }

  showLoginOverlay(): Observable<void> {
    return defer(() => this.show({ cssClass: '-fullscreen' }));
  }

  private async present(options: LoadingOptions): Promise<HTMLIonLoadingElement> {
    const { LoadingController } = await import('@ionic/angular/loading-controller');
    const name = { 'aria-label': this.texts().common.messages.loading };
    const overlay = await this.injector.get(LoadingController).create({ htmlAttributes: name, ...options });
    await overlay.present();
    return overlay;
  }
}
