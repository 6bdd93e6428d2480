import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';

const routes: Routes = [{ path: '', pathMatch: 'full', redirectTo: 'start' }];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class StrideoMarketingCampaignModule {}
