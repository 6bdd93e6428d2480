import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: 'hello', loadComponent: () => import('./hello/hello.page').then((m) => m.HelloPage) },
    ]),
  ],
})
export class OnboardingModule {}
