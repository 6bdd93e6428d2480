import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { InsuranceModelActions } from '@vylo/onboarding/public/insurance-model.actions';
import {
  selectVavurErrorCode,
  selectVavurLoadResultState,
} from '@vylo/onboarding/public/insurance-model.store';
import { VavurErrorCode } from '@vylo/profile/public/vavur';
import { VyloPlusHeaderComponent } from '@vylo/onboarding/widgets/vylo-plus-header.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { VyloPlusService } from '../upgrade/vylo-plus.service';
import { injectKeptUntilClosed } from './kept-until-closed';

/** No other details would help: the insurer takes no part, or the card registry cannot be reached. */
@Component({
  selector: 'vylo-insurance-load-failed',
  imports: [ButtonComponent, PageFrameComponent, VyloPlusHeaderComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame headless>
      <vylo-plus-header
        error
        [title]="texts().vyloPlus.eyeCatcher.COMPLETE_PROFILE.subtitle"
        [subtitle]="words().title"
      />
      <p>{{ words().body }}</p>
      @if (isSupported()) {
        <vylo-button
          [buttonText]="texts().auth.insuranceDetails.reloadInsuranceDetails"
          [loading]="loadState().loading"
          (buttonClick)="retry()"
        />
      }
      <vylo-button
        data-back-button
        type="secondary"
        [buttonText]="texts().common.actions.close"
        (buttonClick)="close()"
      />
    </vylo-page-frame>
  `,
})
export class InsuranceLoadFailedPage {
  private readonly store = inject(Store);
  private readonly errorCode = injectKeptUntilClosed(selectVavurErrorCode);

  protected readonly texts = injectTexts();
  protected readonly loadState = this.store.selectSignal(selectVavurLoadResultState);
  protected readonly isSupported = computed(() => this.errorCode() !== VavurErrorCode.NOT_SUPPORTED);
  protected readonly words = computed(() => {
    const { ERROR, NOT_SUPPORTED } = this.texts().auth.reloadInsuranceModel;
    return this.isSupported() ? ERROR : NOT_SUPPORTED;
  });

  constructor() {
    inject(VyloPlusService).updateHeader({
      nextButton: { textFn: ({ common }) => common.actions.retry, onClick: () => this.retry() },
    });
  }

  protected retry(): void {
    this.store.dispatch(
      InsuranceModelActions.reloadInsuranceModelClicked({ previousError: this.errorCode() ?? null }),
    );
  }

  /** Back to the details. */
  protected close(): void {
    this.store.dispatch(InsuranceModelActions.insuranceLoadProcessCanceled());
  }
}
