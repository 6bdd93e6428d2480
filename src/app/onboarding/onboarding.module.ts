import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { helloPageGuard } from './hello/hello-page.guard';

@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: 'hello',
        canActivate: [helloPageGuard],
        loadComponent: () => import('./hello/hello.page').then((m) => m.HelloPage),
      },
    ]),
  ],
})
export class OnboardingModule {}
