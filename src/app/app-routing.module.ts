import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';

const placeholder = () => import('./root/placeholder.page').then((m) => m.PlaceholderPage);

export const appRoutes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: '/onboarding/hello' },
  {
    path: 'onboarding',
    loadChildren: () => import('./onboarding/onboarding.module').then((m) => m.OnboardingModule),
  },
  { path: 'page/home', loadComponent: placeholder },
  { path: 'auth', children: [{ path: '**', loadComponent: placeholder }] },
  { path: '**', redirectTo: '/page/home' },
];

@NgModule({
  imports: [RouterModule.forRoot(appRoutes)],
  exports: [RouterModule],
})
export class AppRoutingModule {}
