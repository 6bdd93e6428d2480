import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { assistantFeature } from '../public/assistant.store';
import { AssistantEffects } from './assistant.effects';
import { insuranceProductGuard, navigatorStartGuard, partnerInsurerGuard } from './assistant.guards';

const loadInfoPage = () => import('./assistant-info.page').then((m) => m.AssistantInfoPage);

@NgModule({
  imports: [
    StoreModule.forFeature(assistantFeature),
    EffectsModule.forFeature([AssistantEffects]),
    RouterModule.forChild([
      { path: 'intro', pathMatch: 'full', redirectTo: 'start' },
      {
        path: 'start',
        canActivate: [partnerInsurerGuard, navigatorStartGuard],
        loadComponent: () => import('./assistant-start.page').then((m) => m.AssistantStartPage),
      },
      {
        path: 'info',
        canActivate: [partnerInsurerGuard, insuranceProductGuard],
        loadComponent: loadInfoPage,
      },
      {
        path: 'more-info',
        canActivate: [partnerInsurerGuard, insuranceProductGuard],
        loadComponent: loadInfoPage,
      },
      {
        path: 'services',
        canActivate: [partnerInsurerGuard, insuranceProductGuard],
        loadComponent: () => import('./assistant-services.page').then((m) => m.AssistantServicesPage),
      },
      {
        path: 'not-supported',
        loadComponent: () =>
          import('./assistant-not-supported.page').then((m) => m.AssistantNotSupportedPage),
      },
      { path: '', pathMatch: 'full', redirectTo: 'start' },
    ]),
  ],
})
export class AssistantModule {}
