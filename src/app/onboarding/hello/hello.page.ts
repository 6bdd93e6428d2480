import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { selectDeepLinkInsurerId } from '@vylo/core/store/core.store';
import { injectTexts } from '@vylo/core/texts/texts';
import { ExperimentDefinitions } from '@vylo/home/public/experiments';
import { selectExperiment } from '@vylo/home/public/layout.store';
import { LoginPageActions } from '@vylo/identity/public/login-page.actions';
import { getInsurer } from '@vylo/profile/public/insurer-lookup';
import { HelloPageActions } from '@vylo/onboarding/public/insurer-select.actions';
import { RegisterActions } from '@vylo/onboarding/public/register.actions';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { LegalAgreementComponent } from '@vylo/identity/widgets/legal-agreement.component';
import { StartScreenComponent } from '@vylo/ui/page/start-screen.component';

/** Welcomes who is new: with an account, or to look around first. */
@Component({
  selector: 'vylo-onboarding-intro-hello',
  imports: [ButtonComponent, IonContent, IonFooter, LegalAgreementComponent, StartScreenComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './hello.page.html',
  styleUrl: './hello.page.scss',
})
export class HelloPage {
  private readonly store = inject(Store);
  private readonly linkedInsurerId = this.store.selectSignal(selectDeepLinkInsurerId);

  protected readonly texts = injectTexts();
  protected readonly isAccountExpected = this.store.selectSignal(
    selectExperiment(ExperimentDefinitions.PREVIEW_USER_CREATE_ACCOUNT_BUTTON),
  );

  protected register(): void {
    this.store.dispatch(RegisterActions.registerFromHelloPageStarted());
  }

  protected logIn(): void {
    this.store.dispatch(LoginPageActions.loginClicked({ mode: 'login' }));
  }

  protected explore(): void {
    // Anybody can write a link: only an insurer that exists counts.
    this.store.dispatch(
      HelloPageActions.getStartedClicked({ insurerId: getInsurer(this.linkedInsurerId())?.id }),
    );
  }

  protected askForHelp(): void {
    this.store.dispatch(LoginPageActions.needHelpClicked());
  }
}
