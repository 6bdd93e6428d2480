import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { searchedGuard } from '@vylo/core/request/searched.guard';
import { DoctorStoreModule } from '@vylo/doctors/public/doctor-store.module';
import { accountGuard } from '@vylo/identity/public/account.guard';
import { serviceGuard } from '@vylo/services/public/service.guard';
import { SymptomcheckerStoreModule } from '@vylo/symptomchecker/public/symptomchecker-store.module';
import { selectTimeframeRequest, tessanTimeFrameFeature } from '../public/tessan-time-frame.store';
import { TessanTimeFrameEffects } from './tessan-time-frame.effects';

/** After a reload nobody knows any more what was reported; the dossier does. */
const canActivate = [searchedGuard(selectTimeframeRequest, '/page/dossier')];

const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'time-frame-info' },
  {
    path: 'emergency-select-date/:assessmentId',
    canActivate: [accountGuard],
    loadComponent: () =>
      import('./emergency-select-date.page').then((m) => m.TimeFrameEmergencySelectDatePage),
  },
  {
    path: 'emergency-result',
    canActivate,
    data: { preload: true },
    loadComponent: () => import('./emergency-result.page').then((m) => m.TimeFrameEmergencyResultPage),
  },
  {
    path: 'referral-select-referral/:assessmentId',
    canActivate: [accountGuard],
    loadComponent: () =>
      import('./referral-select-referral.page').then((m) => m.TimeFrameReferralSelectReferralPage),
  },
  {
    path: 'referral-result',
    canActivate,
    data: { preload: true },
    loadComponent: () => import('./referral-result.page').then((m) => m.TimeFrameReferralResultPage),
  },
  {
    path: 'time-frame-info',
    canActivate: [serviceGuard('TessanTimeFrame')],
    loadComponent: () => import('./time-frame-info.page').then((m) => m.TimeFrameInfoPage),
  },
];

@NgModule({
  imports: [
    DoctorStoreModule,
    SymptomcheckerStoreModule,
    StoreModule.forFeature(tessanTimeFrameFeature),
    EffectsModule.forFeature([TessanTimeFrameEffects]),
    RouterModule.forChild(routes),
  ],
})
export class TessanTimeFrameModule {}
