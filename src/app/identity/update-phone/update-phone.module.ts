import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { onlyIf } from '@vylo/core/navigation/only-if';
import { UnsavedChangesGuard } from '../public/unsaved-changes.guard';
import { UpdatePhoneEffects } from './update-phone.effects';
import {
  selectCanConfirmNumber,
  selectCanEnterNumber,
  selectCanProveNumber,
  updatePhoneFeature,
} from './update-phone.store';

const FIRST_STEP = '/auth/update-phone/login';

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
            canActivate: [onlyIf(selectCanProveNumber, FIRST_STEP)],
            loadComponent: () =>
              import('./update-phone-login-otp.page').then((m) => m.UpdatePhoneLoginOtpPage),
          },
          {
            path: 'update',
            canActivate: [onlyIf(selectCanEnterNumber, FIRST_STEP)],
            loadComponent: () => import('./update-phone-number.page').then((m) => m.UpdatePhoneNumberPage),
          },
          {
            path: 'update-otp',
            canActivate: [onlyIf(selectCanConfirmNumber, FIRST_STEP)],
            loadComponent: () =>
              import('./update-phone-number-otp.page').then((m) => m.UpdatePhoneNumberOtpPage),
          },
        ],
      },
    ]),
  ],
})
export class UpdatePhoneModule {}
