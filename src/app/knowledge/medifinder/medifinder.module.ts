import { NgModule } from '@angular/core';
import { type CanMatchFn, RouterModule } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { MedifinderFavoriteEffects } from './medifinder-favorite.effects';
import { MedifinderEffects } from './medifinder.effects';
import { medifinderFeature } from './medifinder.store';

const isProductNumber: CanMatchFn = (_, [id]) => /^\d+$/.test(id?.path ?? '');

@NgModule({
  imports: [
    StoreModule.forFeature(medifinderFeature),
    EffectsModule.forFeature([MedifinderEffects, MedifinderFavoriteEffects]),
    RouterModule.forChild([
      {
        path: 'home/:tab',
        loadComponent: () => import('./medifinder.page').then((m) => m.MedifinderPage),
      },
      {
        path: ':id',
        pathMatch: 'full',
        canMatch: [isProductNumber],
        loadComponent: () => import('./medifinder-detail.page').then((m) => m.MedifinderDetailPage),
      },
      {
        path: ':id/packageinsert',
        canMatch: [isProductNumber],
        loadComponent: () =>
          import('./medifinder-packageinsert.page').then((m) => m.MedifinderPackageinsertPage),
      },
      { path: '**', redirectTo: 'home/top' },
    ]),
  ],
})
export class MedifinderModule {}
