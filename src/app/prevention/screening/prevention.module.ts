import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { StoreModule } from '@ngrx/store';
import { preventionFeature } from '../public/prevention.store';

const routes: Routes = [{ path: '', pathMatch: 'full', redirectTo: 'start' }];

@NgModule({ imports: [StoreModule.forFeature(preventionFeature), RouterModule.forChild(routes)] })
export class PreventionModule {}
