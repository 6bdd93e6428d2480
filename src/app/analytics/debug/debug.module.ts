import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';

@NgModule({
  imports: [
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
