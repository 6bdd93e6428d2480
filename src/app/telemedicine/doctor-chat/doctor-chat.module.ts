import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { onlyIf } from '@vylo/core/navigation/only-if';
import { serviceGuard } from '@vylo/services/public/service.guard';
import { doctorChatFeature, selectCreateAbiUser } from '../public/doctor-chat.store';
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
    // The partner learns the insurance card's number: no link may open the chat, only a tap after the consent.
    canActivate: [onlyIf((state) => selectCreateAbiUser(state).success, '/doctor-chat/start')],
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
