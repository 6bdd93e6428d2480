import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { RouterLink } from '@angular/router';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { Store } from '@ngrx/store';
import { DateFormat } from '@vylo/core/dates/date-format';
import { SwissDatePipe } from '@vylo/core/dates/swiss-date.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectVavurUnreadIcon } from '@vylo/home/public/layout.store';
import { LoginPageActions } from '@vylo/identity/public/login-page.actions';
import { canShowInsuranceModelName, insuranceModelName } from '../public/insurance-text-resolvers';
import { ProfileActions } from '../public/profile.actions';
import { selectInsurer, selectIsVavurLoadable, selectProfile } from '../public/profile.selectors';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CloseButtonComponent } from '@vylo/ui/buttons/close-button.component';
import { ShowWhenDirective } from '../widgets/show-when.directive';
import { IconComponent } from '@vylo/ui/icon/icon.component';
import { ListItemComponent } from '@vylo/ui/lists/list-item.component';
import { BackButtonComponent } from '@vylo/ui/page/back-button.component';
import { CompleteProfileInfoComponent } from './complete-profile-info.component';
import { selectIsProfileComplete } from './profile-complete';

/** Who the user is, and the ways to everything about the user. */
@Component({
  selector: 'vylo-profile-overview',
  imports: [
    BackButtonComponent,
    ButtonComponent,
    CloseButtonComponent,
    CompleteProfileInfoComponent,
    IconComponent,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonToolbar,
    ListItemComponent,
    RouterLink,
    ShowWhenDirective,
    SwissDatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './profile-overview.page.html',
  styleUrl: './profile-overview.page.scss',
})
export class ProfileOverviewPage {
  private readonly store = inject(Store);
  private readonly isVavurLoadable = this.store.selectSignal(selectIsVavurLoadable);

  protected readonly texts = injectTexts();
  protected readonly dateFormat = DateFormat.DISPLAY;
  protected readonly profile = this.store.selectSignal(selectProfile);
  protected readonly insurer = this.store.selectSignal(selectInsurer);
  protected readonly isComplete = this.store.selectSignal(selectIsProfileComplete);
  protected readonly isInsuranceUnread = this.store.selectSignal(selectVavurUnreadIcon);
  protected readonly insuranceModel = computed(() => {
    const insurance = this.profile()?.basicInsurance;
    const isKnown = this.isVavurLoadable() && canShowInsuranceModelName(insurance);
    return isKnown ? insuranceModelName(insurance, this.texts()) : undefined;
  });

  protected giveFeedback(): void {
    this.store.dispatch(ProfileActions.openFeedback());
  }

  protected createAccount(): void {
    this.store.dispatch(ProfileActions.createAccountClicked());
  }

  protected logIn(): void {
    this.store.dispatch(LoginPageActions.loginClicked({ mode: 'login' }));
  }

  protected logOut(): void {
    this.store.dispatch(LoginPageActions.logoutClicked());
  }
}
