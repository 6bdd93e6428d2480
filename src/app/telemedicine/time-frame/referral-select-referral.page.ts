import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/common';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import type { HealthProvider } from '@vylo/doctors/public/health-provider';
import { DoctorSelectorComponent } from '@vylo/doctors/widgets/doctor-selector.component';
import { LegalAgreementComponent } from '@vylo/identity/widgets/legal-agreement.component';
import { hasTimeFrames } from '@vylo/profile/public/insurance-product-rules';
import { selectBasicInsurance } from '@vylo/profile/public/profile.selectors';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { LoadingPaneComponent } from '@vylo/ui/loading/loading-pane.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { TessanTimeFrameActions } from '../public/tessan-time-frame.actions';
import {
  selectTimeFrameReferralSpecialities,
  selectTimeframeRequest,
} from '../public/tessan-time-frame.store';
import { injectPageAssessment } from './page-assessment';

/** Tells the insurer which family doctor will treat the user. */
@Component({
  selector: 'vylo-time-frame-referral-select-referral',
  imports: [
    ButtonComponent,
    CardComponent,
    DoctorSelectorComponent,
    LegalAgreementComponent,
    LoadingPaneComponent,
    NoticeComponent,
    PageFrameComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame
      largeTitle
      [defaultHref]="assessment.resultUrl"
      [title]="texts().tessanTimeFrame.referral.selectReferral.title"
    >
      @if (isClosed()) {
        <vylo-notice type="info" [infoText]="texts().tessanTimeFrame.common.closed" />
      } @else {
        <vylo-loading-pane skeleton="card" [requestState]="assessment.request()" (retry)="assessment.retry()">
          <div class="stack">
            <p>{{ texts().tessanTimeFrame.referral.selectReferral.info }}</p>
            <vylo-card data-tracking-allowed>
              <vylo-doctor-selector
                searchType="DOCTOR"
                [preset]="preset()"
                [filterOptions]="{ hideSpeciality: true }"
                [label]="texts().tessanTimeFrame.referral.selectReferral.doctorSelector.label"
                [placeholder]="texts().tessanTimeFrame.referral.selectReferral.doctorSelector.placeholder"
                [(selectedItem)]="doctor"
              />
            </vylo-card>
            <p>{{ texts().tessanTimeFrame.referral.selectReferral.consentInfo }}</p>
            <vylo-legal-agreement
              [text]="texts().common.agree.disclosureOfMyDataToThirdParties"
              [isChecked]="termsAccepted()"
              (check)="termsAccepted.set($event)"
            />
          </div>
        </vylo-loading-pane>
      }
      @if (isClosed()) {
        <vylo-button
          routerDirection="back"
          [buttonRouterLink]="assessment.resultUrl"
          [buttonText]="texts().tessanTimeFrame.common.toResult"
        />
      } @else {
        <vylo-button
          [buttonText]="texts().tessanTimeFrame.referral.selectReferral.confirm"
          [disabled]="!canConfirm()"
          (buttonClick)="confirm()"
        />
      }
    </vylo-page-frame>
  `,
})
export class TimeFrameReferralSelectReferralPage implements ViewWillEnter {
  private readonly store = inject(Store);
  private readonly specialities = this.store.selectSignal(selectTimeFrameReferralSpecialities);
  private readonly insurance = this.store.selectSignal(selectBasicInsurance);
  private readonly sending = this.store.selectSignal(selectTimeframeRequest);

  protected readonly texts = injectTexts();
  protected readonly assessment = injectPageAssessment();
  /** Who has left the insurer since the symptom check has no time frame from it. */
  protected readonly isClosed = computed(
    () => this.assessment.isClosed() || (this.assessment.isUserKnown() && !hasTimeFrames(this.insurance())),
  );
  protected readonly doctor = signal<HealthProvider | null>(null);
  protected readonly termsAccepted = signal(false);
  protected readonly preset = computed(() => ({ speciality: this.specialities() }));
  protected readonly canConfirm = computed(() => {
    const { loading, success } = this.sending();
    return (
      Boolean(this.assessment.request().data) &&
      this.doctor() !== null &&
      this.termsAccepted() &&
      !loading &&
      !success
    );
  });

  ionViewWillEnter(): void {
    const assessmentId = this.assessment.id;
    this.store.dispatch(TessanTimeFrameActions.referralSelectReferralPageEntered({ assessmentId }));
  }

  protected confirm(): void {
    const doctor = this.doctor();
    if (doctor) this.store.dispatch(TessanTimeFrameActions.createReferralTimeFrame({ doctor }));
  }
}
