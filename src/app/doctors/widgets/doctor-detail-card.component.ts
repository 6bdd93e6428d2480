import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Store } from '@ngrx/store';
import { openMapsApp } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { type HealthProvider, HealthProviderType } from '../public/health-provider';
import { getAllSpecialtiesLabel } from '../public/provider-labels';
import { takesNoNewPatients } from '../public/provider-rules';
import { AddressActionLinkComponent } from './address-action-link.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { PhoneActionLinkComponent } from '@vylo/ui/cards/phone-action-link.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';

/** Who a doctor or practice is and how to reach them. */
@Component({
  selector: 'vylo-doctor-detail-card',
  host: { class: 'stack' },
  imports: [AddressActionLinkComponent, CardComponent, NoticeComponent, PhoneActionLinkComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-card [title]="title()" [subtitle]="specialties()">
      @if (doctor().organization.address; as address) {
        <vylo-address-action-link [address]="address" (mapLinkClicked)="openMap($event)" />
      }
      @if (phone(); as phone) {
        <vylo-phone-action-link [telephone]="phone" />
      }
    </vylo-card>
    @if (takesNoNewPatients()) {
      <vylo-notice type="warning" [infoText]="texts().doctor.detail.noNewPatients" />
    }
  `,
})
export class DoctorDetailCardComponent {
  private readonly store = inject(Store);
  protected readonly texts = injectTexts();

  readonly doctor = input.required<HealthProvider>();

  protected readonly title = computed(() => {
    const { type, organization } = this.doctor();
    return type === HealthProviderType.ZR_PRACTITIONER ? organization.name : '';
  });
  protected readonly specialties = computed(() => getAllSpecialtiesLabel(this.texts(), this.doctor()));
  /** Always that of the doctor shown now. */
  protected readonly phone = computed(() => {
    const { organization, practitioner } = this.doctor();
    return organization.phone || practitioner?.phone;
  });
  protected readonly takesNoNewPatients = computed(() => takesNoNewPatients(this.doctor()));

  protected openMap({ address }: { address: string }): void {
    this.store.dispatch(openMapsApp({ address }));
  }
}
