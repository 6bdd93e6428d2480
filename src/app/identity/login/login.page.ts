import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { LoginPageActions } from '@vylo/identity/public/login-page.actions';
import { selectIsSessionLost } from '@vylo/identity/public/shared-auth.store';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { StartScreenComponent } from '@vylo/ui/page/start-screen.component';

/** The way in for everybody who has, or wants, an account. */
@Component({
  selector: 'vylo-login',
  imports: [ButtonComponent, IonContent, NoticeComponent, StartScreenComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-content>
      <vylo-start-screen [title]="texts().onboarding.hello.title">
        @if (isSessionLost()) {
          <vylo-notice type="info" [infoText]="texts().auth.sessionLost" />
        }
        <vylo-button [buttonText]="texts().common.actions.login" (buttonClick)="logIn()" />
        <vylo-button
          type="transparent"
          [buttonText]="texts().common.actions.createAccount"
          (buttonClick)="signUp()"
        />
        <vylo-button
          type="transparent"
          [buttonText]="texts().auth.loginHelp.link"
          (buttonClick)="askForHelp()"
        />
      </vylo-start-screen>
    </ion-content>
  `,
  styles: `
    vylo-notice {
      margin-bottom: var(--vylo-space-s);
    }

    vylo-button:first-of-type {
      margin-top: var(--vylo-space-s);
    }
  `,
})
export class LoginPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly isSessionLost = this.store.selectSignal(selectIsSessionLost);

  protected logIn(): void {
    this.store.dispatch(LoginPageActions.loginClicked({ mode: 'login' }));
  }

  protected signUp(): void {
    this.store.dispatch(LoginPageActions.signupClickedFromLoginScreen());
  }

  protected askForHelp(): void {
    this.store.dispatch(LoginPageActions.needHelpClicked());
  }
}
