import {
  ChangeDetectionStrategy,
  Component,
  type ElementRef,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { DomSanitizer } from '@angular/platform-browser';
import type { ViewDidEnter, ViewDidLeave } from '@ionic/angular/common';
import { IonContent } from '@ionic/angular/ion-content';
import { Store } from '@ngrx/store';
import { environment } from '@vylo/core/settings/environment';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectProfile } from '@vylo/profile/public/profile.selectors';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { SkeletonComponent } from '@vylo/ui/loading/skeleton.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { map, startWith, switchMap, timer } from 'rxjs';
import { DoctorChatActions } from '../public/doctor-chat.actions';

/** Milliseconds until the user may try again. */
const PATIENCE = 20_000;
const { iFrameUrl, apiKeyDuromel: apiKey } = environment.doctorChat;

/** The partner's page, on which the user chats. It learns who that is, and says nothing back. */
@Component({
  selector: 'vylo-doctor-chat-widget',
  imports: [ButtonComponent, IonContent, PageToolbarComponent, SkeletonComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar defaultHref="/doctor-chat/start" [title]="texts().services.DOCTOR_CHAT.title" />
    <ion-content>
      @if (!isLoaded()) {
        <div class="flex-layout" [attr.aria-busy]="!isLate()">
          @if (isLate()) {
            <p role="alert">{{ texts().doctorChat.error.lead }}</p>
            <vylo-button
              type="secondary"
              [buttonText]="texts().common.actions.retry"
              (buttonClick)="retry()"
            />
          } @else {
            <vylo-skeleton layout="card" [repeat]="2" />
          }
        </div>
      }
      <iframe
        #frame
        title="Duromel DoctorChat Widget"
        [src]="url"
        [style.visibility]="isLoaded() ? 'visible' : 'hidden'"
        (load)="openWidget()"
      ></iframe>
    </ion-content>
  `,
  styles: `
    iframe {
      position: absolute;
      inset: 0;
      width: 100%;
      height: 100%;
      border: 0;
    }
  `,
})
export class DoctorChatWidgetPage implements ViewDidEnter, ViewDidLeave {
  private readonly store = inject(Store);
  private readonly profile = this.store.selectSignal(selectProfile);
  private readonly frame = viewChild.required<ElementRef<HTMLIFrameElement>>('frame');
  private enteredAt = 0;

  protected readonly texts = injectTexts();
  protected readonly url = inject(DomSanitizer).bypassSecurityTrustResourceUrl(iFrameUrl);
  protected readonly isLoaded = signal(false);
  private readonly attempt = signal(1);
  protected readonly isLate = toSignal(
    toObservable(this.attempt).pipe(
      switchMap(() =>
        timer(PATIENCE).pipe(
          map(() => true),
          startWith(false),
        ),
      ),
    ),
    { initialValue: false },
  );

  ionViewDidEnter(): void {
    this.enteredAt = performance.now();
    this.store.dispatch(DoctorChatActions.widgetPageEntered());
  }

  ionViewDidLeave(): void {
    const sessionDuration = (performance.now() - this.enteredAt) / 1000;
    this.store.dispatch(DoctorChatActions.chatClosed({ sessionDuration }));
  }

  protected retry(): void {
    this.attempt.update((attempt) => attempt + 1);
    this.frame().nativeElement.src = iFrameUrl;
  }

  /** Whenever the page in the frame begins anew. No page but the partner's may read it. */
  protected openWidget(): void {
    // The empty page that each frame begins with is not the partner's.
    if (this.frame().nativeElement.contentDocument?.URL === 'about:blank') return;
    this.isLoaded.set(true);
    const { basicInsurance, language } = this.profile() ?? {};
    const params = { uniqueId: basicInsurance?.cardId, language, apiKey };
    this.frame().nativeElement.contentWindow?.postMessage(
      { cmd: 'openWidget', params },
      new URL(iFrameUrl).origin,
    );
  }
}
