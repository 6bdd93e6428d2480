import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { ScannedActionsSubject, StoreModule } from '@ngrx/store';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import { dossierFeature } from '@vylo/dossier/public/dossier.store';
import { TEXTS, setUpApp } from '../../../testing/app';
import { dossierItem } from '../../../testing/dossier';
import { PharmacyAppointmentActions } from '../public/pharmacy-appointment.actions';
import { PharmacyAppointmentStoreModule } from './pharmacy-appointment-store.module';

const { appointment, book } = TEXTS.pharmacy;
const [OLD_TIME, NEW_TIME] = ['2099-07-14T09:00:00+02:00', '2099-07-15T14:00:00+02:00'];

it.each([
  [200, { id: 'a', startDateTime: NEW_TIME }, '15.07.2099 | 14:00', book.edit.lead],
  [409, { code: 'TOO_LATE_TO_CHANGE' }, '14.07.2099 | 09:00', appointment.tooLate],
])(
  'who looks at another appointment hears which one was changed, or not: %i',
  (status, answer, time, text) => {
    const { store } = setUpApp([
      importProvidersFrom(StoreModule.forFeature(dossierFeature), PharmacyAppointmentStoreModule),
    ]);
    vi.spyOn(TestBed.inject(Router), 'url', 'get').mockReturnValue('/pharmacy-appointment/appointment/other');
    const seen: unknown[] = [];
    TestBed.inject(ScannedActionsSubject).subscribe((action) => seen.push(action));
    const known = { id: 'a', service: 'VACCINATION_FLU', startDateTime: OLD_TIME } as const;
    const items = [dossierItem('PHARMACY_APPOINTMENT', known)];
    store.dispatch(DossierActions.setDossierItems({ data: { items, notAllItemsLoaded: false } }));
    const change = { appointmentId: 'a', startDateTime: NEW_TIME, comment: null };
    store.dispatch(PharmacyAppointmentActions.modifyAppointmentClicked(change));
    TestBed.inject(HttpTestingController)
      .expectOne(({ url }) => url.endsWith('/appointments/a'))
      .flush(answer, { status, statusText: 'Late' });
    const message = `Grippeimpfung, ${time} (${TEXTS.common.appointments.swissTime}) – ${text}`;
    expect(seen).toContainEqual(expect.objectContaining({ message }));
  },
);
