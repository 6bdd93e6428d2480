/*
 * Frames the settings of a user with an account. Sections such as login data and data management
 * are components with their own access to the store, so the page passes on only what is left: the
 * personalisation switches and the wish to delete the account. It reads from the store and answers
 * with actions, keeping no state of its own.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { ProfileActions } from '../public/profile.actions';
import { selectPersonalisation, selectProfile } from '../public/profile.selectors';
import type { Personalisation } from '../public/user-profile';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { ToggleComponent } from '@vylo/ui/choices/toggle.component';
import { NotificationSettingsComponent } from '../widgets/notification-settings.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { AppVersionComponent } from './app-version.component';
import { BiometricsSwitchComponent } from '@vylo/identity/widgets/biometrics-switch.component';
import { DataManagementComponent } from './data-management.component';
import { LanguageRowComponent } from './language-row.component';
import { LoginDataComponent } from './login-data.component';

/** What somebody with an account can set. */
@Component({
  selector: 'vylo-profile-settings',
  imports: [
    AppVersionComponent,
    BiometricsSwitchComponent,
    ButtonComponent,
    CardComponent,
    DataManagementComponent,
    IonContent,
    LanguageRowComponent,
    LoginDataComponent,
    NotificationSettingsComponent,
    PageToolbarComponent,
    ServiceDirective,
    ToggleComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './profile-settings.page.html',
})
export class ProfileSettingsComponent {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly profile = this.store.selectSignal(selectProfile);
  protected readonly personalisation = this.store.selectSignal(selectPersonalisation);

  /**
   * Ionic finds this hook by its name and calls it before each showing of the page. It may keep a
   * page alive in its stack, where ngOnInit would not run again on the way back.
   */
  ionViewWillEnter(): void {
    this.store.dispatch(ProfileActions.profileSettingsPageEntered());
  }

  /** The switch moves once the backend has taken the choice. */
  protected toggle(field: 'familyCare' | 'chronicGuideShowCuratedContent'): void {
    // Holds the one field that was switched and leaves the other out. A missing value counts as
    // off, so the first click on an unset familyCare sends { familyCare: true }.
    const personalisation: Personalisation = { [field]: !this.personalisation()?.[field] };
    this.store.dispatch(ProfileActions.updatePersonalisation({ personalisation, showToast: false }));
  }

  /**
   * Reports the click and no more: neither a question to the user nor the deletion happens in this
   * class.
   */
  protected deleteAccount(): void {
    this.store.dispatch(ProfileActions.deleteAccountClicked());
  }
}
