import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Store } from '@ngrx/store';
import { DateFnsService } from '@vylo/core/dates/date-fns.service';
import { DateFormat } from '@vylo/core/dates/date-format';
import { toTop } from '@vylo/core/navigation/to-top';
import { go } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectVavurUnreadIcon } from '@vylo/home/public/layout.store';
import { ProfileActions } from '../public/profile.actions';
import { selectIsProfileLoaded, selectProfile } from '../public/profile.selectors';
import type { BasicInsurance } from '../public/user-profile';
import { InsuranceCardComponent } from '../widgets/insurance-card/insurance-card.component';
import { VyloPlusHeaderComponent } from '@vylo/onboarding/widgets/vylo-plus-header.component';
import { BadgeComponent } from '@vylo/ui/buttons/badge.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { MissingProfileComponent } from '../missing-profile.component';

/** What the app knows of the user and the user's insurance. */
@Component({
  selector: 'vylo-profile-data',
  imports: [
    BadgeComponent,
    ButtonComponent,
    CardComponent,
    InsuranceCardComponent,
    IonContent,
    MissingProfileComponent,
    PageToolbarComponent,
    TitleCasePipe,
    VyloPlusHeaderComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './profile-data.page.html',
  styleUrl: './profile-data.page.scss',
})
export class ProfileDataPage {
  private readonly store = inject(Store);
  private readonly dates = inject(DateFnsService);
  private readonly content = viewChild.required(IonContent);

  protected readonly texts = injectTexts();
  protected readonly profile = this.store.selectSignal(selectProfile);
  protected readonly isLoaded = this.store.selectSignal(selectIsProfileLoaded);
  protected readonly isInsuranceUnread = this.store.selectSignal(selectVavurUnreadIcon);
  /** The card without an insurance leads to the page where one is entered. */
  protected readonly noInsurance: BasicInsurance = { insurerId: null };
  protected readonly birthdate = computed(() => {
    const birthdate = this.profile()?.birthdate;
    return birthdate && this.dates.formatLocalDate(birthdate, DateFormat.DISPLAY);
  });
  protected readonly gender = computed(() => {
    const { genderFemale, genderMale } = this.texts().common.user;
    const gender = this.profile()?.gender;
    return gender && (gender === 'm' ? genderMale : genderFemale);
  });
  protected readonly place = computed(() =>
    [this.profile()?.zipCode, this.profile()?.city].filter(Boolean).join(' '),
  );

  ionViewWillEnter(): void {
    // Any later it would move under the finger.
    toTop(this.content());
  }

  ionViewDidEnter(): void {
    this.store.dispatch(ProfileActions.profileDataPageEntered());
  }

  protected loadInsurance(): void {
    this.store.dispatch(ProfileActions.insuranceReminderFollowed());
  }

  protected editInsurance(): void {
    const path = '/auth/profile/data';
    this.store.dispatch(go({ path: [`${path}/insurance`], query: { redirectUrl: path } }));
  }

  protected showFamilyPractice(): void {
    const id = this.profile()?.basicInsurance?.gkProviderId;
    if (id) this.store.dispatch(go({ path: [`/doctor/list/${id}`] }));
  }

  protected editPerson(): void {
    this.store.dispatch(go({ path: ['/auth/profile/data/personal'] }));
  }
}
