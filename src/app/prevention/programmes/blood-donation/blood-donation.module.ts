import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { BloodDonationDonePage } from './blood-donation-done.page';
import { BloodDonationInfoPage } from './blood-donation-info.page';
import { BloodDonationSearchPage } from './blood-donation-search.page';
import { BloodDonationStartPage } from './blood-donation-start.page';
import { BloodDonationThanksPage } from './blood-donation-thanks.page';
import { BloodDonationEffects } from './blood-donation.effects';

const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'start' },
  { path: 'start', component: BloodDonationStartPage },
  { path: 'info', component: BloodDonationInfoPage },
  { path: 'search', component: BloodDonationSearchPage },
  { path: 'done', component: BloodDonationDonePage },
  { path: 'thanks', component: BloodDonationThanksPage },
];

@NgModule({ imports: [EffectsModule.forFeature([BloodDonationEffects]), RouterModule.forChild(routes)] })
export class BloodDonationModule {}
