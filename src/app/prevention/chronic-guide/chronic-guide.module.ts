import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { chronicGuideFeature } from '../public/chronic-guide.store';
import { serviceIntroFeature } from '../public/service-intro.store';
import { ChronicGuideDetailPage } from './chronic-guide-detail.page';
import { ChronicGuideOverviewPage } from './chronic-guide-overview.page';
import { ChronicGuideStartPage } from './chronic-guide-start.page';
import { ChronicGuideEffects } from './chronic-guide.effects';
import { ChronicGuideServiceIntroEffects } from './service-intro.effects';
import { ChronicGuideServiceIntroPage } from './service-intro.page';

const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'start' },
  { path: 'start', component: ChronicGuideStartPage },
  { path: 'overview', component: ChronicGuideOverviewPage },
  { path: 'intro/:slug', component: ChronicGuideServiceIntroPage },
  { path: ':slug', component: ChronicGuideDetailPage },
];

@NgModule({
  imports: [
    StoreModule.forFeature(chronicGuideFeature),
    StoreModule.forFeature(serviceIntroFeature),
    EffectsModule.forFeature([ChronicGuideEffects, ChronicGuideServiceIntroEffects]),
    RouterModule.forChild(routes),
  ],
})
export class ChronicGuideModule {}
