import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';

const routes: Routes = [
  // It has no page of its own.
  { path: '', pathMatch: 'full', redirectTo: '/page/home' },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class SkinCheckModule {}
