import { ChangeDetectionStrategy, Component, input, output, signal } from '@angular/core';
import { IonFooter } from '@ionic/angular/ion-footer';
import { injectTexts } from '@vylo/core/texts/texts';
import type { LoginMode } from '@vylo/identity/public/session.types';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { LegalAgreementComponent } from '@vylo/identity/widgets/legal-agreement.component';

/** Below a page that asks for an account: a new one, once the terms are accepted, or the one that is there. */
@Component({
  selector: 'vylo-account-footer',
  imports: [ButtonComponent, IonFooter, LegalAgreementComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-footer>
      <vylo-legal-agreement
        [text]="texts().common.agree.haveReadAndAccept"
        (check)="areTermsAccepted.set($event)"
      />
      <vylo-button
        [buttonText]="buttonText()"
        [disabled]="!areTermsAccepted()"
        (buttonClick)="account.emit('signup')"
      />
      <p>
        {{ texts().auth.messages.doYouHaveAccount }}
        <button class="link" type="button" (click)="account.emit('login')">
          {{ texts().common.actions.login }}
        </button>
      </p>
      <ng-content />
    </ion-footer>
  `,
  styles: `
    vylo-legal-agreement {
      margin-bottom: var(--vylo-space-m);
      text-align: start;
    }

    ion-footer {
      text-align: center;
    }
  `,
})
export class AccountFooterComponent {
  readonly buttonText = input.required<string>();

  readonly account = output<LoginMode>();

  protected readonly texts = injectTexts();
  protected readonly areTermsAccepted = signal(false);
}
