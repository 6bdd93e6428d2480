import type { Routes } from '@angular/router';
import { HomePage } from '../home/home.page';
import type { ServicesTabName } from '../services-tab/services-tabs';

const servicesTab = (name: ServicesTabName) => ({
  path: name,
  data: { tab: name, preload: true },
  loadComponent: () => import('../services-tab/services-tab.page').then((m) => m.ServicesTabPage),
});

/** The tabs of this area, for the root, which knows all of them. */
export const tabRoutes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'home' },
  { path: 'home', component: HomePage },
  servicesTab('guide'),
  servicesTab('doctors'),
  {
    path: 'discover',
    data: { preload: true },
    loadComponent: () => import('../discover/discover.page').then((m) => m.DiscoverPage),
  },
];
