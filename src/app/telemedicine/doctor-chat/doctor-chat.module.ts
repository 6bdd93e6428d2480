import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { serviceGuard } from '@vylo/services/public/service.guard';
import { doctorChatFeature } from '../public/doctor-chat.store';
import { chatGuard } from './chat.guard';
import { DoctorChatEffects } from './doctor-chat.effects';

const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'start' },
  {
    path: 'start',
    canActivate: [serviceGuard('DoctorChat')],
    loadComponent: () => import('./start.page').then((m) => m.DoctorChatStartPage),
  },
  {
    path: 'widget',
    canActivate: [chatGuard],
    loadComponent: () => import('./widget.page').then((m) => m.DoctorChatWidgetPage),
  },
  { path: 'info', loadComponent: () => import('./info.page').then((m) => m.DoctorChatInfoPage) },
  {
    path: 'error',
    data: { preload: true },
    loadComponent: () => import('./error.page').then((m) => m.DoctorChatErrorPage),
  },
];

@NgModule({
  imports: [
    StoreModule.forFeature(doctorChatFeature),
    EffectsModule.forFeature([DoctorChatEffects]),
    RouterModule.forChild(routes),
  ],
})
export class DoctorChatModule {}
