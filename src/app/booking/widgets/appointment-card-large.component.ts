import {
  ChangeDetectionStrategy,
  Component,
  booleanAttribute,
  computed,
  inject,
  input,
  output,
} from '@angular/core';
import { Store } from '@ngrx/store';
import { DateFnsService } from '@vylo/core/dates/date-fns.service';
import { go } from '@vylo/core/store/core.actions';
import { fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectPerson } from '@vylo/profile/public/profile.selectors';
import { type Person, describeUnlessUser } from '@vylo/profile/public/person';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { StatusLabelComponent } from '@vylo/ui/buttons/status-label.component';
import { PhoneActionLinkComponent } from '@vylo/ui/cards/phone-action-link.component';
import { ChipComponent } from '@vylo/ui/choices/chips/chip.component';
import { AppointmentTimeslotComponent } from '@vylo/ui/dates/appointment-timeslot.component';
import { IconComponent, type IconName } from '@vylo/ui/icon/icon.component';
import { type CommonAppointment, addressInOneLine } from '../public/common-appointment';

/** An appointment: what, with whom, where and when, and for whom unless it is the user. */
@Component({
  selector: 'vylo-appointment-card-large',
  imports: [
    AppointmentTimeslotComponent,
    ButtonComponent,
    ChipComponent,
    IconComponent,
    PhoneActionLinkComponent,
    StatusLabelComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './appointment-card-large.component.html',
  styleUrl: './appointment-card-large.component.scss',
})
export class AppointmentCardLargeComponent {
  private readonly dates = inject(DateFnsService);
  private readonly store = inject(Store);
  private readonly user = this.store.selectSignal(selectPerson);

  protected readonly texts = injectTexts();

  readonly appointment = input.required<CommonAppointment>();
  /** In place of the treatment. An empty one stands on pages that say it themselves. */
  readonly title = input<string>();
  readonly titleIcon = input<IconName>();
  /** In place of the icon. */
  readonly showBookingStatus = input(false, { transform: booleanAttribute });
  /** The name of a doctor or pharmacy leads to its page, or, where nobody knows that, to the search for it. */
  readonly linkDoctor = input(false, { transform: booleanAttribute });
  /** When it was before it is moved. */
  readonly movedFrom = input<string>();
  /** Where it is and how to call, in place of the doctor's name alone. */
  readonly showContactData = input(false, { transform: booleanAttribute });
  readonly patient = input<Person>();
  readonly chip = input<{ icon: IconName; text: string }>();
  readonly showButton = input(false, { transform: booleanAttribute });
  readonly buttonText = input<string>();
  readonly isButtonLoading = input(false, { transform: booleanAttribute });

  readonly buttonClick = output<CommonAppointment>();

  protected readonly name = computed(() => this.title() ?? this.appointment().payload?.treatment);
  protected readonly former = computed(() => {
    const start = this.movedFrom();
    const when = start && this.dates.formatAppointment(start);
    return when && fillPlaceholders(this.texts().doctor.appointment.movedFrom, { when });
  });
  protected readonly status = computed(() =>
    this.showBookingStatus() && !this.titleIcon() ? this.appointment().payload?.bookingStatus : undefined,
  );
  protected readonly icon = computed((): IconName | undefined => {
    if (this.status() === 'ACCEPTED') return 'vylo-dossier-appointment-s';
    return this.showBookingStatus() ? undefined : this.titleIcon();
  });
  protected readonly providerPage = computed(() => {
    const { address, payload, type } = this.appointment();
    if (!this.linkDoctor()) return undefined;
    if (type === 'PHARMACY_APPOINTMENT')
      return { path: ['/my-pharmacies/search'], query: { name: address?.name } };
    if (payload?.pharmacyId) return { path: ['/my-pharmacies/list', payload.pharmacyId] };
    return payload?.doctorId ? { path: ['/doctor/list', payload.doctorId] } : undefined;
  });
  protected readonly otherPatient = computed(() => describeUnlessUser(this.patient() ?? {}, this.user()));
  protected readonly address = computed(() => addressInOneLine(this.appointment().address));

  protected open(page: Parameters<typeof go>[0]): void {
    this.store.dispatch(go(page));
  }
}
