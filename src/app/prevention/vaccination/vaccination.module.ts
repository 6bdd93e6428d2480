import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';

const routes: Routes = [
  // The area has no page of its own.
  { path: '', pathMatch: 'full', redirectTo: '/page/home' },
  { path: 'start', loadComponent: () => import('./start.page').then((m) => m.VaccinationStartPage) },
  { path: 'services', loadComponent: () => import('./services.page').then((m) => m.VaccinationServicesPage) },
  {
    path: 'consultation',
    data: { preload: true },
    loadChildren: () =>
      import('./consultation/vaccination-consultation.module').then((m) => m.VaccinationConsultationModule),
  },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class VaccinationModule {}
