import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { formatPhoneNumber, phoneInText } from '@vylo/core/texts/string-utils';
import { ActionLinkComponent } from './action-link.component';

/** Offers the call. */
@Component({
  selector: 'vylo-phone-action-link',
  imports: [ActionLinkComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-action-link
      icon="vylo-essential-phone"
      [linkText]="text()"
      [href]="'tel:' + number()"
      (linkClicked)="phoneLinkClicked.emit()"
    />
  `,
  host: { class: 'stack' },
})
export class PhoneActionLinkComponent {
  readonly telephone = input.required<string>();

  readonly phoneLinkClicked = output();

  protected readonly number = computed(() => formatPhoneNumber(this.telephone()));
  /** In large letters it goes on in the next line after the country, never within the number. */
  protected readonly text = computed(() => phoneInText(this.telephone()).replace('\u00a0', ' '));
}
