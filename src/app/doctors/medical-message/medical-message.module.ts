import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { accountGuard } from '@vylo/identity/public/account.guard';
import { serviceGuard } from '@vylo/services/public/service.guard';
import { MedicalMessageStoreModule } from './medical-message-store.module';
import { activationResultGuard, messageFailedGuard, messageSentGuard } from './medical-message.guards';

/** What was written before can still be read. */
const canActivate = [serviceGuard('MedicalMessage')];

const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'start' },
  {
    path: 'start',
    canActivate,
    loadComponent: () => import('./start.page').then((m) => m.MedicalMessageStartPage),
  },
  {
    path: 'compose-message',
    canActivate,
    loadComponent: () => import('./compose.page').then((m) => m.ComposeMessagePage),
  },
  {
    path: 'message-sent-success',
    canActivate: [messageSentGuard],
    data: { preload: true },
    loadComponent: () => import('./message-outcome.page').then((m) => m.MessageOutcomePage),
  },
  {
    path: 'message-sent-failure',
    canActivate: [messageFailedGuard],
    data: { preload: true },
    loadComponent: () => import('./message-outcome.page').then((m) => m.MessageOutcomePage),
  },
  {
    path: 'detail/:messageId',
    canActivate: [accountGuard],
    loadComponent: () => import('./message-detail.page').then((m) => m.MessageDetailPage),
  },
  {
    path: 'activation/:providerId',
    canActivate,
    pathMatch: 'full',
    // Opening the app anew for it would cost the message that is being written.
    data: { preload: true },
    loadComponent: () => import('./activation.page').then((m) => m.MessageActivationPage),
  },
  {
    path: 'activation/:providerId/result',
    canActivate: [activationResultGuard],
    data: { preload: true },
    loadComponent: () => import('./activation-result.page').then((m) => m.MessageActivationResultPage),
  },
];

@NgModule({ imports: [MedicalMessageStoreModule, RouterModule.forChild(routes)] })
export class MedicalMessageModule {}
