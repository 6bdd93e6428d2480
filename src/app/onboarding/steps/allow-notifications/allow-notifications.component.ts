import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { selectShowPushPermission } from '@vylo/analytics/public/push-notification.store';
import { injectTexts } from '@vylo/core/texts/texts';
import { AllowNotificationsActions } from '@vylo/onboarding/public/allow-notifications.actions';
import { selectShowEmailToggle } from '@vylo/onboarding/public/reco-flow.store';
import { selectEmailsAccepted } from '@vylo/profile/public/profile.selectors';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ToggleComponent } from '@vylo/ui/choices/toggle.component';
import { VyloPlusService } from '../../upgrade/vylo-plus.service';
import { StepIntroComponent } from '../step-intro.component';

/** Asks whether the app may send notifications and e-mails. */
@Component({
  selector: 'vylo-allow-notifications',
  imports: [ButtonComponent, IonFooter, StepIntroComponent, ToggleComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-step-intro icon="vylo-plus-push-consent" [text]="texts().vyloPlus.start.pushConsent">
      @let labels = texts().auth.settings;
      @if (showPushPermission) {
        <vylo-toggle
          [description]="labels.enablePushNotifications"
          [checked]="pushPermissionAllowed()"
          (vyloChange)="pushPermissionAllowed.set($event.detail.checked)"
        />
      }
      @if (showEmailToggle()) {
        <vylo-toggle
          [description]="labels.enableEmailNotifications"
          [checked]="emailsAllowed()"
          (vyloChange)="emailsAllowed.set($event.detail.checked)"
        />
      }
    </vylo-step-intro>
    <ion-footer>
      <vylo-button [buttonText]="texts().common.actions.confirm" (buttonClick)="onConfirm()" />
    </ion-footer>
  `,
  styles: `
    vylo-toggle {
      padding: var(--vylo-space-s) var(--vylo-card-padding);
      border-radius: var(--vylo-border-radius);
      background: var(--vylo-color-white);
      box-shadow: var(--vylo-shadow);
    }
  `,
})
export class AllowNotificationsComponent {
  private readonly relay = inject(VyloPlusService);
  private readonly store = inject(Store);
  private readonly emailsAccepted = this.store.selectSignal(selectEmailsAccepted);

  protected readonly texts = injectTexts();
  /** As it was when the step opened. */
  protected readonly showPushPermission = this.store.selectSignal(selectShowPushPermission)();
  protected readonly showEmailToggle = this.store.selectSignal(selectShowEmailToggle);
  protected readonly pushPermissionAllowed = signal(true);
  protected readonly emailsAllowed = signal(true);

  protected onConfirm(): void {
    this.store.dispatch(
      AllowNotificationsActions.allowNotificationSettingsConfirmed({
        pushPermissionAllowed: this.showPushPermission && this.pushPermissionAllowed(),
        // Who was not asked now keeps the answer of before.
        emailsAllowed: this.showEmailToggle() ? this.emailsAllowed() : (this.emailsAccepted() ?? false),
      }),
    );
    this.relay.finishAction();
  }
}
