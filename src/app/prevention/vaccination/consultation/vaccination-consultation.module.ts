import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { StoreModule } from '@ngrx/store';
import { vaccinationConsultationFeature } from '../../public/vaccination-consultation.store';

const routes: Routes = [{ path: '', pathMatch: 'full', redirectTo: 'start' }];

@NgModule({
  imports: [StoreModule.forFeature(vaccinationConsultationFeature), RouterModule.forChild(routes)],
})
export class VaccinationConsultationModule {}
