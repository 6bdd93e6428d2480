import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { PharmacyStoreModule } from '../public/pharmacy-store.module';

const routes: Routes = [];

@NgModule({ imports: [PharmacyStoreModule, RouterModule.forChild(routes)] })
export class MyPharmaciesModule {}
