import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { DoctorStoreModule } from '@vylo/doctors/public/doctor-store.module';
import { PharmacyStoreModule } from '@vylo/pharmacy/public/pharmacy-store.module';

@NgModule({
  imports: [
    DoctorStoreModule,
    PharmacyStoreModule,
    RouterModule.forChild([
      { path: '', pathMatch: 'full', redirectTo: 'components' },
      {
        path: 'components',
        loadComponent: () => import('./components/debug-components.page').then((m) => m.DebugComponentsPage),
      },
    ]),
  ],
})
export class DebugModule {}
