import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import {
  getInsuranceProductCode,
  getInsuranceProductIdentifier,
} from '@vylo/profile/public/insurance-product-rules';
import { selectBasicInsurance } from '@vylo/profile/public/profile.selectors';
import { distinctUntilChanged, filter, map, skip, switchMap, tap } from 'rxjs/operators';
import { AssistantActions } from '../public/assistant.store';
import { AssistantService } from './assistant.service';

@Injectable()
export class AssistantEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly assistant = inject(AssistantService);
  private readonly storage = inject(StorageService);

  readonly loadAssistantServices$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        AssistantActions.assistantServicePageEntered,
        AssistantActions.assistantServicesLoadRetried,
        AssistantActions.resetAssistantServices,
      ),
      switchMap(() =>
        this.assistant.getAssistantServices().pipe(
          map(({ services }) => AssistantActions.assistantServicesLoaded({ services })),
          mapErrorToFailure(AssistantActions.assistantServicesLoadFailed),
        ),
      ),
    ),
  );

  readonly doNotShowStartPageAgainClicked$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(AssistantActions.doNotShowStartPageAgainClicked),
        tap(({ value }) => this.storage.set(StorageKey.DO_NOT_SHOW_START_OF_NAVIGATOR, value)),
      ),
    { dispatch: false },
  );

  readonly resetAssistantServices$ = createEffect(() =>
    this.store.select(selectBasicInsurance).pipe(
      filter((insurance) => getInsuranceProductIdentifier(insurance) !== null),
      map((insurance) => getInsuranceProductCode(insurance)),
      distinctUntilChanged(),
      skip(1),
      map(() => AssistantActions.resetAssistantServices()),
    ),
  );
}
