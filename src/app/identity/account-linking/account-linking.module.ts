import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { accountLinkingFeature } from '@vylo/identity/public/account-linking.store';
import { AccountLinkingEffects } from './account-linking.effects';
import { accountLinkingGuard } from './account-linking.guard';

@NgModule({
  imports: [
    EffectsModule.forFeature([AccountLinkingEffects]),
    StoreModule.forFeature(accountLinkingFeature),
    RouterModule.forChild([
      {
        path: 'auth/account-linking',
        canActivate: [accountLinkingGuard],
        loadComponent: () => import('./account-linking.page').then((m) => m.AccountLinkingPage),
      },
    ]),
  ],
})
export class AccountLinkingModule {}
