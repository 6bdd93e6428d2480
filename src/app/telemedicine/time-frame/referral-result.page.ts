import { ChangeDetectionStrategy, Component, computed, inject, linkedSignal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { DateFnsService } from '@vylo/core/dates/date-fns.service';
import { DateFormat } from '@vylo/core/dates/date-format';
import { openOutside } from '@vylo/core/device/open-outside';
import { go } from '@vylo/core/store/core.actions';
import { PlaceholderPipe } from '@vylo/core/texts/placeholder.pipe';
import { escapeHtml, fillPlaceholders, formatPhoneNumber } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectEntities } from '@vylo/doctors/public/doctor-item.store';
import { DoctorPageActions } from '@vylo/doctors/public/doctor-page.actions';
import type { HealthProvider } from '@vylo/doctors/public/health-provider';
import { getDoctorName } from '@vylo/doctors/public/provider-labels';
import { isDoctorBookable } from '@vylo/doctors/public/provider-rules';
import { selectBasicInsurance } from '@vylo/profile/public/profile.selectors';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CheckboxComponent } from '@vylo/ui/choices/checkbox.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { telemedicineNumber } from '../public/telemedicine-number';
import { TessanTimeFrameActions } from '../public/tessan-time-frame.actions';
import { selectDoctorSelected, selectTimeframeRequest } from '../public/tessan-time-frame.store';
import { TimeFrameOutcomeComponent } from './time-frame-outcome.component';

/** Whether the insurer knows about the family doctor now, and the ways to that doctor. */
@Component({
  selector: 'vylo-time-frame-referral-result',
  imports: [
    ButtonComponent,
    CheckboxComponent,
    IonContent,
    IonFooter,
    PageToolbarComponent,
    PlaceholderPipe,
    TimeFrameOutcomeComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './referral-result.page.html',
})
export class TimeFrameReferralResultPage {
  private readonly store = inject(Store);
  private readonly dates = inject(DateFnsService);
  private readonly insurance = this.store.selectSignal(selectBasicInsurance);
  private readonly doctorSelected = this.store.selectSignal(selectDoctorSelected);
  private readonly doctors = this.store.selectSignal(selectEntities);

  protected readonly texts = injectTexts();
  protected readonly formatPhoneNumber = formatPhoneNumber;
  protected readonly request = this.store.selectSignal(selectTimeframeRequest);
  /** As known now: it may have become a favourite since it was chosen. */
  protected readonly doctor = computed(() => {
    const chosen = this.doctorSelected();
    return chosen && (this.doctors()[chosen.id] ?? chosen);
  });
  protected readonly canBook = computed(() => {
    const doctor = this.doctor();
    return doctor !== null && isDoctorBookable(doctor);
  });
  protected readonly addToFavorites = linkedSignal({ source: this.doctorSelected, computation: () => true });
  private readonly name = computed(() => {
    const doctor = this.doctor();
    return doctor ? getDoctorName(doctor) : '';
  });
  protected readonly favoriteLabel = computed(() =>
    fillPlaceholders(this.texts().common.actions.addXToFavorites, { name: this.name() }),
  );
  protected readonly success = computed(() => {
    const { title, lead } = this.texts().tessanTimeFrame.referral.success;
    const { openUntil } = this.request().data ?? {};
    const endDate = openUntil && this.dates.format(openUntil, DateFormat.DISPLAY);
    return { title, lead: fillPlaceholders(lead, { name: escapeHtml(this.name()), endDate }) };
  });
  protected readonly known = computed(() =>
    fillPlaceholders(this.texts().tessanTimeFrame.dossier.detailsReferral, { name: escapeHtml(this.name()) }),
  );
  protected readonly telemedicine = computed(() => telemedicineNumber(this.insurance()));

  protected book(doctor: HealthProvider): void {
    this.checkAndAddToFavorites();
    this.store.dispatch(DoctorPageActions.bookAppointmentClicked({ doctor }));
  }

  protected call(address: string): void {
    this.checkAndAddToFavorites();
    openOutside(address);
  }

  protected showDetails({ id }: HealthProvider): void {
    this.checkAndAddToFavorites();
    this.store.dispatch(go({ path: ['/doctor/list', id] }));
  }

  protected goBack(): void {
    this.checkAndAddToFavorites();
    this.store.dispatch(TessanTimeFrameActions.backToAssessmentClicked());
  }

  private checkAndAddToFavorites(): void {
    const doctor = this.doctor();
    if (!doctor || doctor.favorite || !this.addToFavorites()) return;
    this.store.dispatch(DoctorPageActions.addFavoriteDoctor({ doctor }));
  }
}
