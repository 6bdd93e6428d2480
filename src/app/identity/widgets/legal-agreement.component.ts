import { NgTemplateOutlet } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  booleanAttribute,
  computed,
  inject,
  input,
  output,
} from '@angular/core';
import { type Action, Store } from '@ngrx/store';
import { inAppBrowserOpen } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import type { Translations } from '@vylo/core/texts/translations';
import { LegalActions, LegalModalShowMode } from '../public/legal.store';
import { CheckboxComponent } from '@vylo/ui/choices/checkbox.component';

type Agree = Translations['common']['agree'];

interface LegalLink {
  text: keyof Agree['items'];
  /** `textModified` may stand in its place. */
  isModifiable?: boolean;
  open: (urls: Agree['urls']) => Action;
}

const document = (showMode: LegalModalShowMode) => () => LegalActions.openTermsOfUseModal({ showMode });
const page = (url: keyof Agree['urls']) => (urls: Agree['urls']) => inAppBrowserOpen({ url: urls[url] });

/** What stands between two "#" of a text. */
const LINKS = new Map<string, LegalLink>([
  [
    'TermsAndConditions',
    {
      text: 'termsAndConditions',
      isModifiable: true,
      open: document(LegalModalShowMode.TERMS_AND_CONDITIONS),
    },
  ],
  [
    'PrivacyPolicy',
    { text: 'privacyPolicy', isModifiable: true, open: document(LegalModalShowMode.PRIVACY_POLICY) },
  ],
  [
    'DataSharing',
    { text: 'privacyPolicy', isModifiable: true, open: document(LegalModalShowMode.PRIVACY_POLICY) },
  ],
  [
    'TermsAndConditionsGoschedule',
    { text: 'termsAndConditions', open: page('termsAndConditionsGoschedule') },
  ],
  ['PrivacyPolicyGoschedule', { text: 'privacyPolicy', open: page('privacyPolicyGoschedule') }],
  ['BookingTermsGoschedule', { text: 'bookingTermsVirazede', open: page('bookingTermsGoschedule') }],
  [
    'ProfileHelpAndLegalInfo',
    {
      text: 'profileHelpAndLegalInfo',
      isModifiable: true,
      open: () => LegalActions.openProfileHelpAndLegalInfo(),
    },
  ],
]);

/** A consent whose text leads to the documents it speaks of. */
@Component({
  selector: 'vylo-legal-agreement',
  imports: [CheckboxComponent, NgTemplateOutlet],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './legal-agreement.component.html',
  styleUrl: './legal-agreement.component.scss',
})
export class LegalAgreementComponent {
  private readonly store = inject(Store);
  private readonly texts = injectTexts();

  /** With keys such as "#PrivacyPolicy#". */
  readonly text = input.required<string>();
  readonly showCheckbox = input(true, { transform: booleanAttribute });
  readonly isChecked = input(false, { transform: booleanAttribute });
  readonly textModified = input<string>();

  readonly check = output<boolean>();

  protected readonly pieces = computed(() => {
    const { items, urls } = this.texts().common.agree;
    return this.text()
      .split('#')
      .map((piece) => {
        const link = LINKS.get(piece);
        if (!link) return { text: piece };
        const text = (link.isModifiable && this.textModified()) || items[link.text];
        return { text, open: link.open(urls) };
      });
  });

  protected open(event: Event, action: Action): void {
    event.stopPropagation();
    event.preventDefault();
    this.store.dispatch(action);
  }
}
