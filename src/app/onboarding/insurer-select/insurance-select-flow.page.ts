import { NgComponentOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, type Type, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { InsurerSelectActions } from '@vylo/onboarding/public/insurer-select.actions';
import { selectInsurer } from '@vylo/profile/public/profile.selectors';
import { first, switchMap, takeUntil, tap } from 'rxjs/operators';
import { UserRegisterComponent } from '../steps/user-register.component';
import { VyloPlusService } from '../upgrade/vylo-plus.service';
import { type InsuranceSelectStep, selectCurrentInsuranceSelectStep } from './insurance-select.store';
import { InsurerSelectComponent } from './insurer-select.component';
import { ServiceRecommendationComponent } from './service-recommendation.component';
import { UserCommentComponent } from './user-comment.component';
import { UserIntentComponent } from './user-intent.component';
import { WaitingComponent } from './waiting.component';

const PAGES: Readonly<Record<InsuranceSelectStep, Type<unknown>>> = {
  SELECT_INSURANCE: InsurerSelectComponent,
  USER_INTENT: UserIntentComponent,
  USER_COMMENT: UserCommentComponent,
  USER_REGISTER: UserRegisterComponent,
  USER_RECOMMENDATION: ServiceRecommendationComponent,
};

/** The step in which a new user chooses an insurer, and says what the app is for. */
@Component({
  selector: 'vylo-insurance-select-flow-page',
  imports: [NgComponentOutlet, WaitingComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (isFinished() && !insurer()) {
      <vylo-waiting />
    } @else {
      <ng-container *ngComponentOutlet="pages[step()]" />
    }
  `,
  host: { class: 'page-holder' },
})
export class InsuranceSelectFlowPage {
  private readonly actions$ = inject(Actions);
  private readonly relay = inject(VyloPlusService);
  private readonly store = inject(Store);

  protected readonly pages = PAGES;
  protected readonly step = this.store.selectSignal(selectCurrentInsuranceSelectStep);
  protected readonly insurer = this.store.selectSignal(selectInsurer);
  /** The user is through; only the choice may still be on its way to the server. */
  protected readonly isFinished = signal(false);

  constructor() {
    const notSaved$ = this.actions$.pipe(ofType(InsurerSelectActions.insurerSelectedFailed));
    notSaved$.pipe(takeUntilDestroyed()).subscribe(() => {
      this.isFinished.set(false);
      this.offerWayOut();
    });
    this.actions$
      .pipe(
        ofType(InsurerSelectActions.finishInsurerSelectedAction),
        tap(() => {
          this.isFinished.set(true);
          if (!this.insurer()) this.offerWayOut();
        }),
        switchMap(() => this.store.select(selectInsurer).pipe(first(Boolean), takeUntil(notSaved$))),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.relay.finishAction());
  }

  /** Without a connection the choice can't be kept, and nobody is to be held up by that. */
  private offerWayOut(): void {
    this.relay.updateHeader({
      nextButton: undefined,
      cancelButton: {
        textFn: ({ common }) => common.actions.cancel,
        onClick: () => this.relay.finishAction({ dismiss: true }),
      },
    });
  }
}
