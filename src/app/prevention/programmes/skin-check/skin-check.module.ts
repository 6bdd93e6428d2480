import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { SkinCheckOverviewPage } from './skin-check-overview.page';
import { SkinCheckStartPage } from './skin-check-start.page';

const routes: Routes = [
  // The programme has no page of its own.
  { path: '', pathMatch: 'full', redirectTo: '/page/home' },
  { path: 'overview/:provider', component: SkinCheckOverviewPage },
  { path: 'overview', component: SkinCheckOverviewPage },
  { path: 'start', component: SkinCheckStartPage },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class SkinCheckModule {}
