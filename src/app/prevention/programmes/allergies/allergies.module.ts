import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';

const routes: Routes = [{ path: '', pathMatch: 'full', redirectTo: 'overview' }];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class AllergiesModule {}
