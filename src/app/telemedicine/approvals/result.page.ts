import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { DateFnsService } from '@vylo/core/dates/date-fns.service';
import { DateFormat } from '@vylo/core/dates/date-format';
import { environment } from '@vylo/core/settings/environment';
import { fillPlaceholders, formatPhoneNumber } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { AppointmentApprovalActions } from '../public/appointment-approval.actions';
import { selectExtendedAppointmentApproval, selectReportOf } from '../public/appointment-approval.store';
import { findDoctor } from './approval-description';

const RESULTS = {
  emergency: {
    selectRequest: selectReportOf('emergency'),
    retry: AppointmentApprovalActions.createEmergencyAppointmentClicked,
  },
  referral: {
    selectRequest: selectReportOf('referral'),
    retry: AppointmentApprovalActions.createReferralAppointmentClicked,
  },
  extension: {
    selectRequest: selectExtendedAppointmentApproval,
    retry: AppointmentApprovalActions.extendAppointmentModalClicked,
  },
};

/** What became of a report or an extension. */
@Component({
  selector: 'vylo-approval-result',
  imports: [
    BlockBackDirective,
    ButtonComponent,
    IonContent,
    IonFooter,
    PageResultContentComponent,
    PageToolbarComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './result.page.html',
})
export class ApprovalResultPage {
  private readonly store = inject(Store);
  private readonly dates = inject(DateFnsService);
  private readonly kind = inject(ActivatedRoute).snapshot.data['result'] as keyof typeof RESULTS;

  protected readonly texts = injectTexts();
  protected readonly kuravo = formatPhoneNumber(environment.hotlines.kuravo);
  protected readonly request = this.store.selectSignal(RESULTS[this.kind].selectRequest);
  protected readonly success = computed(() => {
    const { title, body } = this.texts().appointmentApproval[this.kind].success;
    const { kuravo } = environment.hotlines;
    const text = fillPlaceholders(body, {
      endDate: this.dates.format(this.request().data?.endDate ?? '', DateFormat.DISPLAY),
      number: kuravo,
      phone: formatPhoneNumber(kuravo),
    });
    return { title, text };
  });
  /** After a referral the doctor is still to be found; an emergency is over. */
  protected readonly doctors = computed(() => {
    const approval = this.request().data;
    return this.kind === 'referral' && approval ? findDoctor(approval) : undefined;
  });

  protected findDoctors(): void {
    const search = this.doctors();
    if (search) this.store.dispatch(search);
  }

  protected retry(): void {
    this.store.dispatch(RESULTS[this.kind].retry());
  }

  protected callKuravo(): void {
    this.store.dispatch(AppointmentApprovalActions.callKuravo());
  }
}
