import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  booleanAttribute,
  computed,
  effect,
  inject,
  input,
  output,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { NG_VALIDATORS } from '@angular/forms';
import { MaskitoDirective } from '@maskito/angular';
import type { MaskitoOptions } from '@maskito/core';
import { injectTexts } from '@vylo/core/texts/texts';
import {
  INSURANCE_CARD_NUMBER_LENGTH,
  INSURANCE_CARD_NUMBER_PREFIX,
  formatInsuranceCardNumber,
  getInsuranceCardNumberStart,
  validateInsuranceCardNumber,
} from '../../public/insurance-card-number-rules';
import { getInsurer } from '../../public/insurer-lookup';
import { CloseKeyboardOnEnterDirective } from '@vylo/ui/directives/close-keyboard-on-enter.directive';
import { FieldControl } from '@vylo/ui/fields/field-control';
import { FieldInputDirective } from '@vylo/ui/fields/field-input.directive';
import { FieldComponent } from '@vylo/ui/fields/field.component';
import { trackInputExit } from '@vylo/ui/fields/track-input-exit';
import { IconComponent } from '@vylo/ui/icon/icon.component';
import { type CardImportResult, CardImportService } from './card-import.service';

const FIVE_DIGITS = [/\d/, /\d/, /\d/, /\d/, /\d/];
const SERIAL_LENGTH = 10;
const SERIAL = [...FIVE_DIGITS, ' ', ...FIVE_DIGITS];
/** Some begin with what stands first on the card, or have it filled in at once. */
const isWholeNumber = (text: string): boolean => text.startsWith(INSURANCE_CARD_NUMBER_PREFIX);
const MASK: MaskitoOptions = {
  mask: ({ value }) => (isWholeNumber(value) ? [...SERIAL, ' ', ...SERIAL] : SERIAL),
};
/** A tap on what lies below takes the focus from the field before it arrives. */
const TAP_IN_MS = 100;

/**
 * The number of an insurance card. Its beginning follows from the insurer, the rest is typed, pasted or scanned.
 * The form holds the whole number, or the empty text.
 */
@Component({
  selector: 'vylo-insurance-card-number',
  imports: [
    CloseKeyboardOnEnterDirective,
    FieldComponent,
    FieldInputDirective,
    IconComponent,
    MaskitoDirective,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './insurance-card-number.component.html',
  styleUrls: ['../../../ui/fields/field-input.scss', './insurance-card-number.component.scss'],
  hostDirectives: [FieldControl],
  providers: [{ provide: NG_VALIDATORS, useValue: validateInsuranceCardNumber, multi: true }],
})
export class InsuranceCardNumberComponent {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly element = viewChild.required(FieldInputDirective);
  private readonly cards = inject(CardImportService);
  protected readonly field = inject<FieldControl<string>>(FieldControl);

  readonly label = input<string>();
  readonly insurerId = input<string | null>();
  /** This is what the user should look at again. */
  readonly highlighted = input(false, { transform: booleanAttribute });

  /** The card belongs to another insurer, and the user says that the card is right. */
  readonly importInsurerChange = output<CardImportResult>();

  protected readonly texts = injectTexts();
  protected readonly mask = MASK;
  private readonly fophId = computed(() => getInsurer(this.insurerId())?.fophId);
  private readonly start = computed(() => getInsuranceCardNumberStart(this.fophId()));
  /** As the form holds it. */
  private readonly cardNumber = signal('');
  /** A stored number may begin as another insurer's. */
  protected readonly prefix = computed(() =>
    formatInsuranceCardNumber(this.cardNumber().slice(0, this.start().length) || this.start()),
  );
  protected readonly text = signal('');
  protected readonly isScanOffered = signal(false);
  protected readonly isWrong = computed(() => {
    const { errors, isDirty } = this.field.status();
    const isStoredWrong = this.text() !== '' && errors !== null;
    return this.field.isWrongAfterBlur() || (!isDirty && (this.highlighted() || isStoredWrong));
  });

  constructor() {
    this.field.written.subscribe((cardNumber) => {
      this.cardNumber.set(cardNumber ?? '');
      this.text.set(serialOf(cardNumber ?? ''));
    });
    let startBefore: string | undefined;
    effect(() => {
      const start = this.start();
      this.field.isLocked.set(!this.insurerId());
      untracked(() => {
        // Only the former insurer's card goes with it: what else doesn't match is for the user to judge.
        const isFormerCard = startBefore !== undefined && this.cardNumber().startsWith(startBefore);
        if (isFormerCard && startBefore !== start) this.hold('');
      });
      startBefore = start;
    });
  }

  protected change(typed: string): void {
    const allDigits = typed.replace(/\D/g, '');
    const digits = isWholeNumber(allDigits) ? allDigits : allDigits.slice(0, SERIAL_LENGTH);
    if (digits.length >= INSURANCE_CARD_NUMBER_LENGTH) {
      this.element().show(this.text());
      void this.import(digits);
      return;
    }
    // Who copies the whole number from the card begins with what the field shows already.
    const text = digits === this.start() ? '' : formatInsuranceCardNumber(digits);
    this.element().show(text);
    this.hold(text);
  }

  protected clear(): void {
    this.change('');
    this.element().focus();
  }

  protected leave(): void {
    this.field.leave();
    setTimeout(() => this.isScanOffered.set(false), TAP_IN_MS);
    trackInputExit(this.host, this.label());
  }

  protected async scan(): Promise<void> {
    this.isScanOffered.set(false);
    this.apply(await this.cards.importFromCamera(this.fophId()));
  }

  protected async paste(event: ClipboardEvent): Promise<void> {
    event.preventDefault();
    const pasted = event.clipboardData?.getData('text/plain').replace(/\s/g, '') ?? '';
    if (pasted && pasted.length < SERIAL_LENGTH) this.change(this.text() + pasted);
    else if (pasted) await this.import(pasted);
  }

  private async import(cardNumber: string): Promise<void> {
    this.apply(await this.cards.importFromString(cardNumber, this.fophId()));
  }

  private hold(text: string): void {
    this.text.set(text);
    this.cardNumber.set(text && this.start() + text.replaceAll(' ', ''));
    this.field.touch();
    this.field.report(this.cardNumber());
  }

  private apply(result: CardImportResult): void {
    if (result.newInsurerId) this.importInsurerChange.emit(result);
    else if (result.insuranceCardNumber) this.change(serialOf(result.insuranceCardNumber));
  }
}

/** What the user types of it. */
const serialOf = (cardNumber: string): string => formatInsuranceCardNumber(cardNumber.slice(10, 20));
