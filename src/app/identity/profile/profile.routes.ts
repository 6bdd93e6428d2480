import type { Routes } from '@angular/router';

export const profileRoutes: Routes = [
  {
    path: 'overview',
    loadComponent: () => import('./overview/profile-overview.page').then((m) => m.ProfileOverviewPage),
  },
];
