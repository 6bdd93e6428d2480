import { NgModule, inject } from '@angular/core';
import { type CanActivateFn, Router, RouterModule, type Routes } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { serviceGuard } from '@vylo/services/public/service.guard';
import { StrideoCampaignOverviewPage } from './strideo-campaign-overview.page';
import { StrideoCampaignStartPage } from './strideo-campaign-start.page';
import { StrideoCampaignEffects } from './strideo-campaign.effects';

const canActivate = [serviceGuard('StrideoMarketingCampaign')];

/** By a link nothing has been sent. */
const sentGuard: CanActivateFn = () => {
  const router = inject(Router);
  return (
    router.getCurrentNavigation()?.extras.state?.['isSent'] === true ||
    router.parseUrl('/strideo-marketing-campaign/start')
  );
};

const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'start' },
  { path: 'start', canActivate, component: StrideoCampaignStartPage },
  { path: 'overview', canActivate: [...canActivate, sentGuard], component: StrideoCampaignOverviewPage },
];

@NgModule({
  imports: [EffectsModule.forFeature([StrideoCampaignEffects]), RouterModule.forChild(routes)],
})
export class StrideoMarketingCampaignModule {}
