import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import type { ViewWillEnter } from '@ionic/angular/common';
import { Store } from '@ngrx/store';
import { DateFnsService } from '@vylo/core/dates/date-fns.service';
import { DateFormat } from '@vylo/core/dates/date-format';
import { SwissDatePipe } from '@vylo/core/dates/swiss-date.pipe';
import { environment } from '@vylo/core/settings/environment';
import { injectTexts } from '@vylo/core/texts/texts';
import { findSpecialties } from '@vylo/doctors/public/find-specialties';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { PhoneActionLinkComponent } from '@vylo/ui/cards/phone-action-link.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { TypeaheadComponent } from '@vylo/ui/pickers/typeahead.component';
import {
  AppointmentApprovalActions,
  AppointmentApprovalScheduleActions,
} from '../public/appointment-approval.actions';
import { selectCreatedAppointmentApproval } from '../public/appointment-approval.store';
import {
  selectAppointmentApprovalScheduleState,
  selectEmergencySpecialities,
  selectReferralSpecialities,
} from '../public/appointment-approval-schedule.store';
import type { ApprovalSpecialty } from '../public/approval-speciality';

const REPORTS = {
  emergency: {
    backHref: '/appointment-approval/emergency-select-date',
    selectSpecialities: selectEmergencySpecialities,
    chosen: AppointmentApprovalScheduleActions.emergencySpecialitySelected,
    confirmed: AppointmentApprovalActions.createEmergencyAppointmentClicked,
    aborted: AppointmentApprovalActions.emergencyAppointmentApprovalAborted,
  },
  referral: {
    backHref: '/appointment-approval/overview',
    selectSpecialities: selectReferralSpecialities,
    chosen: AppointmentApprovalScheduleActions.referralSpecialitySelected,
    confirmed: AppointmentApprovalActions.createReferralAppointmentClicked,
    aborted: AppointmentApprovalActions.referralAppointmentApprovalAborted,
  },
};

/** Who treats the person, after an emergency or because the family practice wants it so. */
@Component({
  selector: 'vylo-approval-report',
  imports: [
    ButtonComponent,
    CardComponent,
    PageFrameComponent,
    PhoneActionLinkComponent,
    SwissDatePipe,
    TypeaheadComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './report.page.html',
  styles: `
    .stack > dl {
      margin-top: var(--vylo-space-l);
    }
  `,
})
export class ApprovalReportPage implements ViewWillEnter {
  private readonly store = inject(Store);
  private readonly dates = inject(DateFnsService);

  protected readonly kind = inject(ActivatedRoute).snapshot.data['report'] as keyof typeof REPORTS;
  protected readonly rules = REPORTS[this.kind];
  protected readonly texts = injectTexts();
  protected readonly kuravo = environment.hotlines.kuravo;
  protected readonly findSpecialties = findSpecialties;
  protected readonly words = computed(() => this.texts().appointmentApproval[this.kind]);
  protected readonly format = DateFormat.DISPLAY;
  protected readonly specialities = this.store.selectSignal(this.rules.selectSpecialities);
  protected readonly report = this.store.selectSignal(selectAppointmentApprovalScheduleState);
  /** One report at a time: whoever comes back while it is on its way can't send it again. */
  protected readonly sending = this.store.selectSignal(selectCreatedAppointmentApproval);

  constructor() {
    // What was left of another report is no choice for this one.
    if (this.kind === 'referral') this.store.dispatch(AppointmentApprovalScheduleActions.resetSelection());
  }

  ionViewWillEnter(): void {
    if (this.kind !== 'referral') return;
    const today = this.dates.formatLocalDate(new Date(), DateFormat.STORE);
    this.store.dispatch(AppointmentApprovalScheduleActions.referralSelectReferralPageEntered({ today }));
  }

  protected choose(speciality: ApprovalSpecialty | null): void {
    this.store.dispatch(
      speciality ? this.rules.chosen({ speciality }) : AppointmentApprovalScheduleActions.specialityReset(),
    );
  }

  protected confirm(): void {
    this.store.dispatch(this.rules.confirmed());
  }

  protected abort(): void {
    this.store.dispatch(this.rules.aborted());
  }
}
