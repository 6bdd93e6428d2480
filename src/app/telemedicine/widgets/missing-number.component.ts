import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectBasicInsurance } from '@vylo/profile/public/profile.selectors';
import { PhoneActionLinkComponent } from '@vylo/ui/cards/phone-action-link.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { telemedicineNumber } from '../public/telemedicine-number';

/** Nobody can call somebody without a number. But they can call. */
@Component({
  selector: 'vylo-missing-number',
  imports: [NoticeComponent, PhoneActionLinkComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-notice type="warning" [infoText]="texts().telemedicine.book.phoneNumber.missing">
      <vylo-phone-action-link [telephone]="number()" />
    </vylo-notice>
  `,
  host: { class: 'stack' },
})
export class MissingNumberComponent {
  private readonly insurance = inject(Store).selectSignal(selectBasicInsurance);

  protected readonly texts = injectTexts();
  protected readonly number = computed(() => telemedicineNumber(this.insurance()));
}
