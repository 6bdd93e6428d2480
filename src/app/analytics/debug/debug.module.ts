import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { DoctorStoreModule } from '@vylo/doctors/public/doctor-store.module';

@NgModule({
  imports: [
    DoctorStoreModule,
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
