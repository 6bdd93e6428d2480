import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/common';
import { Store } from '@ngrx/store';
import { DateFormat } from '@vylo/core/dates/date-format';
import { readLocally } from '@vylo/core/dates/read-date';
import { injectTexts } from '@vylo/core/texts/texts';
import { LegalAgreementComponent } from '@vylo/identity/widgets/legal-agreement.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { DateSelectorComponent } from '@vylo/ui/dates/date-selector.component';
import { LoadingPaneComponent } from '@vylo/ui/loading/loading-pane.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { HyperlinkPipe } from '@vylo/ui/rich-text/hyperlink.pipe';
import { eachDayOfInterval } from 'date-fns/eachDayOfInterval';
import { format } from 'date-fns/format';
import { subDays } from 'date-fns/subDays';
import { TessanTimeFrameActions } from '../public/tessan-time-frame.actions';
import { selectStartDateTime, selectTimeframeRequest } from '../public/tessan-time-frame.store';
import { injectPageAssessment } from './page-assessment';

/** Tells the insurer on which day the user was treated in an emergency. */
@Component({
  selector: 'vylo-time-frame-emergency-select-date',
  imports: [
    ButtonComponent,
    CardComponent,
    DateSelectorComponent,
    HyperlinkPipe,
    LegalAgreementComponent,
    LoadingPaneComponent,
    NoticeComponent,
    PageFrameComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './emergency-select-date.page.html',
})
export class TimeFrameEmergencySelectDatePage implements ViewWillEnter {
  private readonly store = inject(Store);
  private readonly reporting = this.store.selectSignal(selectTimeframeRequest);

  protected readonly texts = injectTexts();
  protected readonly assessment = injectPageAssessment();
  protected readonly startDate = this.store.selectSignal(selectStartDateTime);
  protected readonly termsAccepted = signal(false);

  /** Today, and the ten days within which the insurer wants to know. */
  protected readonly numberOfDays = 11;
  protected readonly subDays = subDays;
  /** Nobody was treated before asking what to do. */
  protected readonly enabledDates = computed(() => {
    const { createDate } = this.assessment.request().data ?? {};
    if (!createDate) return [];
    const days = eachDayOfInterval({ start: readLocally(createDate), end: new Date() });
    return days.map((day) => format(day, DateFormat.STORE));
  });
  protected readonly canReport = computed(() => {
    const { loading, success } = this.reporting();
    return (
      this.assessment.request().success &&
      this.termsAccepted() &&
      this.startDate() !== null &&
      !loading &&
      !success
    );
  });

  ionViewWillEnter(): void {
    const assessmentId = this.assessment.id;
    this.store.dispatch(TessanTimeFrameActions.emergencySelectDatePageEntered({ assessmentId }));
  }

  protected choose(date: string): void {
    this.store.dispatch(TessanTimeFrameActions.selectStartDateClicked({ date }));
  }

  protected report(): void {
    this.store.dispatch(TessanTimeFrameActions.createEmergencyTimeFrame());
  }
}
