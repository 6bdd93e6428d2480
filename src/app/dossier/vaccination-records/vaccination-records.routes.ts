import type { Routes } from '@angular/router';
import { accountGuard } from '@vylo/identity/public/account.guard';

export const vaccinationRecordsRoutes: Routes = [
  {
    path: 'booklet/:id',
    canActivate: [accountGuard],
    loadComponent: () => import('./booklet.page').then((m) => m.BookletPage),
  },
  {
    path: 'my-vaccines/intro',
    loadComponent: () => import('./my-vaccines-intro.page').then((m) => m.MyVaccinesIntroPage),
  },
  { path: '**', redirectTo: 'my-vaccines/intro' },
];
