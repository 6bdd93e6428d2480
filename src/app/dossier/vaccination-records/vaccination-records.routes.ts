import type { Routes } from '@angular/router';

export const vaccinationRecordsRoutes: Routes = [
  {
    path: 'booklet/:id',
    loadComponent: () => import('./booklet.page').then((m) => m.BookletPage),
  },
  {
    path: 'my-vaccines/intro',
    loadComponent: () => import('./my-vaccines-intro.page').then((m) => m.MyVaccinesIntroPage),
  },
  { path: '**', redirectTo: 'my-vaccines/intro' },
];
