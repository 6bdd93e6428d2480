import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { CorisalHealthCoachPage } from './corisal-health-coach.page';
import { dermatologyGuard } from './dermatology.guard';
import { PreInAppBrowserPage } from './pre-inappbrowser.page';

const routes: Routes = [
  // The area has no page of its own.
  { path: '', pathMatch: 'full', redirectTo: '/page/home' },
  { path: 'pre-inappbrowser/:service', canActivate: [dermatologyGuard], component: PreInAppBrowserPage },
  { path: 'corisal-health-coach', component: CorisalHealthCoachPage },
];

@NgModule({ imports: [RouterModule.forChild(routes)] })
export class ResourcesModule {}
