import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { serviceGuard } from '@vylo/services/public/service.guard';
import { StrideoCampaignOverviewPage } from './strideo-campaign-overview.page';
import { StrideoCampaignStartPage } from './strideo-campaign-start.page';
import { StrideoCampaignEffects } from './strideo-campaign.effects';

const canActivate = [serviceGuard('StrideoMarketingCampaign')];

const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'start' },
  { path: 'start', canActivate, component: StrideoCampaignStartPage },
  { path: 'overview', canActivate, component: StrideoCampaignOverviewPage },
];

@NgModule({
  imports: [EffectsModule.forFeature([StrideoCampaignEffects]), RouterModule.forChild(routes)],
})
export class StrideoMarketingCampaignModule {}
