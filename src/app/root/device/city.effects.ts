import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { DoctorPageActions } from '@vylo/doctors/public/doctor-page.actions';
import { PharmacyActions } from '@vylo/pharmacy/public/pharmacy.actions';
import { PrescriptionActions } from '@vylo/pharmacy/public/prescription.actions';
import { exhaustMap, filter, map } from 'rxjs/operators';
import {
  citiesLoaded,
  citiesRequested,
  loadCitiesFailed,
  selectCitiesState,
} from '@vylo/core/places/cities.store';
import { CityService } from '@vylo/core/places/city.service';

@Injectable()
export class CityEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly cityService = inject(CityService);

  /** Once in a run, before the first place picker needs them. */
  readonly loadCities$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        DoctorPageActions.doctorSearchPageEntered,
        PharmacyActions.pharmacySearchPageEntered,
        PrescriptionActions.searchPharmacyPageEntered,
        citiesRequested,
      ),
      concatLatestFrom(() => this.store.select(selectCitiesState)),
      filter(([, { success }]) => !success),
      exhaustMap(() =>
        this.cityService.getCities().pipe(
          map((cities) => citiesLoaded({ cities })),
          mapErrorToFailure(loadCitiesFailed),
        ),
      ),
    ),
  );
}
