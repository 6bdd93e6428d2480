import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { DateFnsService } from '@vylo/core/dates/date-fns.service';
import { DateFormat } from '@vylo/core/dates/date-format';
import { capitalize, formatPhoneNumber } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { CardComponent } from '@vylo/ui/cards/card.component';
import type { Patient } from '../public/appointment-mappers';

/** For whom an appointment is. */
@Component({
  selector: 'vylo-appointment-user-profile-card',
  imports: [CardComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <h2>{{ title() || texts().auth.profile.title }}</h2>
    <vylo-card>
      @for (line of lines(); track $index) {
        <p translate="no">{{ line }}</p>
      }
    </vylo-card>
  `,
  host: { class: 'stack' },
  styles: `
    p {
      overflow-wrap: anywhere;
    }
  `,
})
export class AppointmentUserProfileCardComponent {
  private readonly dates = inject(DateFnsService);

  protected readonly texts = injectTexts();

  readonly userProfile = input.required<Patient>();
  readonly title = input<string>();
  readonly showGender = input(true);

  protected readonly lines = computed(() => {
    const { firstName, lastName, birthdate, gender, email, phoneNumber } = this.userProfile();
    const { genderFemale, genderMale } = this.texts().common.user;
    return [
      [firstName, lastName].filter(Boolean).join(' '),
      birthdate && this.dates.formatLocalDate(birthdate, DateFormat.DISPLAY),
      this.showGender() && gender && capitalize(gender === 'f' ? genderFemale : genderMale),
      email,
      phoneNumber && formatPhoneNumber(phoneNumber),
    ].filter(Boolean);
  });
}
