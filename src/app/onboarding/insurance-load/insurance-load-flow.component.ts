import { NgComponentOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, type Type, inject, linkedSignal, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { InsuranceModelActions } from '@vylo/onboarding/public/insurance-model.actions';
import { InsuranceLoadStep, selectInsuranceLoadStep } from '@vylo/onboarding/public/insurance-model.store';
import { VyloPlusService } from '../upgrade/vylo-plus.service';
import { InsuranceDetailsAndLoadPage } from './insurance-details-and-load.page';
import { InsuranceDetailsNewYearConfirmPage } from './insurance-details-new-year-confirm.page';
import { InsuranceLoadFailedPage } from './insurance-load-failed.page';
import { InsuranceModelDataSharingConsentPage } from './insurance-model-data-sharing-consent.page';
import { InsuranceSavePage } from './insurance-save.page';
import { ReloadInsurancePage } from './reload-insurance.page';

const PAGES: Record<InsuranceLoadStep, Type<unknown>> = {
  [InsuranceLoadStep.DETAILS_AND_LOAD]: InsuranceDetailsAndLoadPage,
  [InsuranceLoadStep.DETAILS_NEW_YEAR_CONFIRM]: InsuranceDetailsNewYearConfirmPage,
  [InsuranceLoadStep.SAVE]: InsuranceSavePage,
  [InsuranceLoadStep.DATA_SHARING_CONSENT]: InsuranceModelDataSharingConsentPage,
  [InsuranceLoadStep.RELOAD]: ReloadInsurancePage,
  [InsuranceLoadStep.FAILED]: InsuranceLoadFailedPage,
};

/** Loads the user's insurance details from the card registry. Effects decide which page comes next. */
@Component({
  selector: 'vylo-insurance-load-flow',
  imports: [NgComponentOutlet],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<ng-container *ngComponentOutlet="page()" />`,
  host: { class: 'page-holder' },
})
export class InsuranceLoadFlowComponent {
  private readonly store = inject(Store);
  private readonly vyloPlusService = inject(VyloPlusService);
  private readonly step = this.store.selectSignal(selectInsuranceLoadStep);
  private readonly isOver = signal(false);

  /** The last page stays while the modal closes; the slice has started over by then. */
  protected readonly page = linkedSignal<{ step: InsuranceLoadStep; isOver: boolean }, Type<unknown>>({
    source: () => ({ step: this.step(), isOver: this.isOver() }),
    computation: ({ step, isOver }, previous) => (isOver && previous ? previous.value : PAGES[step]),
  });

  constructor() {
    inject(Actions)
      .pipe(ofType(InsuranceModelActions.finishInsuranceLoadAction), takeUntilDestroyed())
      .subscribe(() => this.finish());
    this.vyloPlusService.actionCancelled.pipe(takeUntilDestroyed()).subscribe(() => this.cancel());
  }

  private finish(): void {
    this.isOver.set(true);
    // The next step must not start with a button that loads insurance details.
    this.vyloPlusService.updateHeader({ nextButton: undefined });
    this.vyloPlusService.finishAction();
  }

  /** Who leaves the question for the consent has not given it. */
  private cancel(): void {
    this.isOver.set(true);
    this.store.dispatch(
      this.step() === InsuranceLoadStep.DATA_SHARING_CONSENT
        ? InsuranceModelActions.dataSharingConsentDeclined()
        : InsuranceModelActions.insuranceLoadProcessCanceled(),
    );
  }
}
