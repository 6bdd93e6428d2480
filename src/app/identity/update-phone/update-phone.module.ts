import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { UnsavedChangesGuard } from '../public/unsaved-changes.guard';
import { UpdatePhoneEffects } from './update-phone.effects';
import { onlyIf } from './update-phone.guard';
import {
  selectCanConfirmNumber,
  selectCanEnterNumber,
  selectCanProveNumber,
  updatePhoneFeature,
} from './update-phone.store';

@NgModule({
  imports: [
    EffectsModule.forFeature([UpdatePhoneEffects]),
    StoreModule.forFeature(updatePhoneFeature),
    RouterModule.forChild([
      {
        path: '',
        canDeactivate: [UnsavedChangesGuard],
        loadComponent: () => import('./update-phone.page').then((m) => m.UpdatePhonePage),
        children: [
          { path: '', pathMatch: 'full', redirectTo: 'login' },
          {
            path: 'login',
            loadComponent: () => import('./update-phone-login.page').then((m) => m.UpdatePhoneLoginPage),
          },
          {
            path: 'login-otp',
            canActivate: [onlyIf(selectCanProveNumber)],
            loadComponent: () =>
              import('./update-phone-login-otp.page').then((m) => m.UpdatePhoneLoginOtpPage),
          },
          {
            path: 'update',
            canActivate: [onlyIf(selectCanEnterNumber)],
            loadComponent: () => import('./update-phone-number.page').then((m) => m.UpdatePhoneNumberPage),
          },
          {
            path: 'update-otp',
            canActivate: [onlyIf(selectCanConfirmNumber)],
            loadComponent: () =>
              import('./update-phone-number-otp.page').then((m) => m.UpdatePhoneNumberOtpPage),
          },
        ],
      },
    ]),
  ],
})
export class UpdatePhoneModule {}
