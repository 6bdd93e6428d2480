import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { HausmittelFavoriteEffects } from './hausmittel-favorite.effects';
import { LexikonEffects } from './lexikon.effects';
import { lexikonFeature } from './lexikon.store';

@NgModule({
  imports: [
    StoreModule.forFeature(lexikonFeature),
    EffectsModule.forFeature([LexikonEffects, HausmittelFavoriteEffects]),
    RouterModule.forChild([
      { path: '', pathMatch: 'full', redirectTo: 'hausmittel/home/top' },
      { path: 'hausmittel', pathMatch: 'full', redirectTo: 'hausmittel/home/top' },
      { path: 'hausmittel/home', pathMatch: 'full', redirectTo: 'hausmittel/home/top' },
      {
        path: 'hausmittel/home/:tab',
        loadComponent: () => import('./hausmittel.page').then((m) => m.HausmittelPage),
      },
      {
        path: 'hausmittel/selection',
        loadComponent: () => import('./hausmittel-selection.page').then((m) => m.HausmittelSelectionPage),
      },
      {
        path: 'hausmittel/list',
        loadComponent: () => import('./hausmittel-list.page').then((m) => m.HausmittelListPage),
      },
      {
        path: 'hausmittel/:id',
        loadComponent: () => import('./hausmittel-detail.page').then((m) => m.HausmittelDetailPage),
      },
    ]),
  ],
})
export class LexikonModule {}
