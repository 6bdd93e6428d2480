import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { StoreModule } from '@ngrx/store';
import { chronicGuideFeature } from '../public/chronic-guide.store';
import { serviceIntroFeature } from '../public/service-intro.store';

const routes: Routes = [{ path: '', pathMatch: 'full', redirectTo: 'start' }];

@NgModule({
  imports: [
    StoreModule.forFeature(chronicGuideFeature),
    StoreModule.forFeature(serviceIntroFeature),
    RouterModule.forChild(routes),
  ],
})
export class ChronicGuideModule {}
