import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Actions, ofType } from '@ngrx/effects';
import { openOutside } from '@vylo/core/device/open-outside';
import { ModalService } from '@vylo/core/modals/modal.service';
import { appPaused } from '@vylo/core/store/core.actions';
import { escapeHtml, fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import type { KycTransaction, UserProfile } from '@vylo/profile/public/user-profile';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ModalHeaderComponent } from '@vylo/ui/modals/modal-header.component';
import { first } from 'rxjs/operators';

export const DATA_MISMATCH_MODAL_ID = 'modal_data_mismatch';

export interface MismatchAnswer {
  checkProfile: true;
}

/** The text for each field, and its placeholders for what the document and what the profile says. */
const FIELDS = [
  { field: 'firstName', text: 'mismatchFirstName', read: 'firstName', known: 'vyloFirstName' },
  { field: 'lastName', text: 'mismatchLastName', read: 'lastName', known: 'vyloLastName' },
  { field: 'birthdate', text: 'mismatchDateBirth', read: 'BirthDate', known: 'VyloBirthDate' },
] as const;

/** Tells where the identity document says something else than the profile, and what the user can do. */
@Component({
  selector: 'vylo-auth-data-mismatch',
  imports: [ButtonComponent, ModalHeaderComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let words = texts().auth.dataMismatch;
    <vylo-modal-header [title]="words.dataMismatch" (closeClick)="close()" />
    @for (text of differences(); track text) {
      <p [innerHTML]="text"></p>
    } @empty {
      <p [innerHTML]="words.generalError"></p>
    }
    @if (!isGeneralError()) {
      <p>{{ words.startAgain }}</p>
    }
    <vylo-button
      [buttonText]="isGeneralError() ? texts().common.actions.retry : words.checkProfile"
      (buttonClick)="close({ checkProfile: true })"
    />
    <vylo-button
      type="secondary"
      [buttonText]="texts().common.actions.contactSupport"
      (buttonClick)="contactSupport()"
    />
  `,
  host: { class: 'dialog stack' },
})
export class AuthDataMismatchComponent {
  private readonly modals = inject(ModalService);

  readonly kycTransaction = input.required<KycTransaction>();
  readonly userData = input.required<UserProfile>();

  protected readonly texts = injectTexts();
  protected readonly isGeneralError = computed(() =>
    FIELDS.every(({ field }) => !this.kycTransaction()[field]),
  );
  /** Only null says that a field is the same in both. */
  protected readonly differences = computed(() =>
    FIELDS.filter(({ field }) => !this.isGeneralError() && this.kycTransaction()[field] !== null).map(
      ({ field, text, read, known }) =>
        fillPlaceholders(this.texts().auth.dataMismatch[text], {
          [read]: escapeHtml(this.kycTransaction()[field] ?? ''),
          [known]: escapeHtml(this.userData()[field] ?? ''),
        }),
    ),
  );

  constructor() {
    inject(Actions)
      .pipe(ofType(appPaused), first(), takeUntilDestroyed())
      .subscribe(() => this.close());
  }

  protected close(answer?: MismatchAnswer): void {
    void this.modals.dismissSilently(DATA_MISMATCH_MODAL_ID, answer);
  }

  protected contactSupport(): void {
    const { transactionCode: code } = this.kycTransaction();
    openOutside(fillPlaceholders(this.texts().auth.dataMismatch.contactSupportMail, { code }));
  }
}
