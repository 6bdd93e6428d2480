import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideRouterStore } from '@ngrx/router-store';
import { StoreModule } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { dossierFeature } from '@vylo/dossier/public/dossier.store';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { loggedIn, setUpApp } from './app';
import { openPages } from './pages';
import { BookAppointmentPage } from '@vylo/telemedicine/call-back/book-appointment.page';
import { TelemedicineModule } from '@vylo/telemedicine/telemedicine.module';
import { CallBackStoreModule } from '@vylo/telemedicine/call-back/call-back-store.module';

export const NUMBER = '+41791234567';

/** As the server writes them. */
export const offered = [
  { date: '03/05/2099', availableHours: [] },
  { date: '04/05/2099', availableHours: ['08:00-10:00', '10:00-12:00'] },
];

export async function visitCallBacks(phoneNumber: string | null = NUMBER) {
  vi.spyOn(logger, 'error').mockReturnValue();
  const { store } = setUpApp([
    importProvidersFrom(CallBackStoreModule, StoreModule.forFeature(dossierFeature)),
    provideRouter([
      { path: 'telemedicine', loadChildren: () => TelemedicineModule },
      { path: 'page/dossier', children: [] },
    ]),
    provideRouterStore(),
  ]);
  store.dispatch(loggedIn);
  store.dispatch(
    ProfileActions.profileFromCacheLoaded({
      userProfile: { language: 'de', basicInsurance: null, phoneNumber },
    }),
  );
  const pages = await openPages();
  const backend = TestBed.inject(HttpTestingController);
  return {
    store,
    ...pages,
    request: (end: string, method = 'GET') =>
      backend.expectOne((request) => request.method === method && request.url.endsWith(end)),
  };
}

export async function openBooking(query = '', phoneNumber?: string | null) {
  const app = await visitCallBacks(phoneNumber);
  const component = await app.harness.navigateByUrl(`/telemedicine/main${query}`, BookAppointmentPage);
  component.ionViewWillEnter();
  await app.settle();
  const agree = async () => {
    app.page().querySelector<HTMLInputElement>('vylo-legal-agreement input')?.click();
    await app.settle();
  };
  return { ...app, agree };
}

export const assessment = (id: string) => ({
  id,
  token: `token-${id}`,
  createDate: '2026-01-01',
  symptomName: 'Husten',
});
