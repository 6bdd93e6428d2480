import {
  ChangeDetectionStrategy,
  Component,
  booleanAttribute,
  computed,
  effect,
  inject,
  input,
} from '@angular/core';
import { Store } from '@ngrx/store';
import { selectIsPushPossible, selectPushEnabled } from '@vylo/analytics/public/push-notification.store';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { selectEmailsAccepted } from '../public/profile.selectors';
import type { IconName } from '@vylo/ui/icon/icon.component';
import { saidLater } from '@vylo/ui/notices/said-later';
import { HyperlinkPipe } from '@vylo/ui/rich-text/hyperlink.pipe';
import { NotificationSettingsComponent } from './notification-settings.component';
import { PageHeaderComponent } from '@vylo/ui/page/page-header.component';

/** The body of confirmation and result pages. */
@Component({
  selector: 'vylo-page-result-content',
  imports: [HyperlinkPipe, NotificationSettingsComponent, PageHeaderComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-header [icon]="icon()" [title]="title()" [bigTitle]="bigTitle()" [loading]="loading()" />
    <div class="visually-hidden" aria-live="polite">{{ said() }}</div>
    <!-- What the user will act on. -->
    <ng-content select="[answer]" />
    @if (text()) {
      <div class="text" [innerHTML]="text() | hyperlink"></div>
    }
    <ng-content />
    @if (offersNotifications()) {
      @if (pushRequestText() && isPushPossible()) {
        <p [innerHTML]="pushRequestText()"></p>
      }
      <vylo-notification-settings [showEmail]="showEmailToggle()" />
    }
    <div class="footer"><ng-content select="vylo-page-result-footer" /></div>
  `,
  styles: `
    :host {
      display: flex;
      flex: 1;
      flex-direction: column;
      gap: var(--vylo-space-l);
    }

    .text {
      text-align: center;
    }

    .footer {
      margin-top: auto;
    }
  `,
})
export class PageResultContentComponent {
  private readonly store = inject(Store);
  protected readonly isPushPossible = this.store.selectSignal(selectIsPushPossible);
  // As they were when the page opened: switching one on must not take the switch away.
  private readonly hadPush = this.store.selectSignal(selectPushEnabled)();
  private readonly hadEmails = this.store.selectSignal(selectEmailsAccepted)();

  readonly icon = input<IconName>();
  readonly title = input<string>();
  readonly bigTitle = input(false, { transform: booleanAttribute });
  readonly loading = input(false, { transform: booleanAttribute });
  /** Markup. */
  readonly text = input('');
  /** Markup: why notifications would help now. */
  readonly pushRequestText = input<string>();
  readonly showPushToggle = input(false, { transform: booleanAttribute });
  readonly showEmailToggle = input(false, { transform: booleanAttribute });

  protected readonly offersNotifications = computed(
    () =>
      (!this.hadEmails && this.showEmailToggle()) ||
      (this.isPushPossible() && !this.hadPush && (this.showPushToggle() || Boolean(this.pushRequestText()))),
  );

  /**
   * What became of it is told apart from the focus: when the pressed button goes in that moment, not every screen
   * reader says where the focus is, and who hears nothing sends it again.
   */
  protected readonly said = saidLater(this.title);

  constructor() {
    const notify = inject(NotifyService);
    effect(() => {
      if (this.icon() === 'vylo-admin-confirmation') notify.endReadErrors();
    });
  }
}
