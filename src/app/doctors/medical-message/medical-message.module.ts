import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { MedicalMessageStoreModule } from './medical-message-store.module';
import { activationResultGuard, messageFailedGuard, messageSentGuard } from './medical-message.guards';

const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'start' },
  {
    path: 'start',
    loadComponent: () => import('./start.page').then((m) => m.MedicalMessageStartPage),
  },
  {
    path: 'compose-message',
    loadComponent: () => import('./compose.page').then((m) => m.ComposeMessagePage),
  },
  {
    path: 'message-sent-success',
    canActivate: [messageSentGuard],
    loadComponent: () => import('./message-sent.page').then((m) => m.MessageSentPage),
  },
  {
    path: 'message-sent-failure',
    canActivate: [messageFailedGuard],
    loadComponent: () => import('./message-failed.page').then((m) => m.MessageFailedPage),
  },
  {
    path: 'detail/:messageId',
    loadComponent: () => import('./message-detail.page').then((m) => m.MessageDetailPage),
  },
  {
    path: 'activation/:providerId',
    pathMatch: 'full',
    loadComponent: () => import('./activation.page').then((m) => m.MessageActivationPage),
  },
  {
    path: 'activation/:providerId/result',
    canActivate: [activationResultGuard],
    loadComponent: () => import('./activation-result.page').then((m) => m.MessageActivationResultPage),
  },
];

@NgModule({ imports: [MedicalMessageStoreModule, RouterModule.forChild(routes)] })
export class MedicalMessageModule {}
