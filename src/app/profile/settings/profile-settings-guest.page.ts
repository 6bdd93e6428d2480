/*
 * Lets a guest pick an insurer and writes the choice to the guest's profile in the store. The form
 * control starts from the stored insurer and may then run ahead of it: a choice is saved after a
 * quiet spell, or sooner when the guest leaves the page or resets the app. These ways meet in
 * save(), where the control's pristine flag tells whether something is still to be written.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { findInsurers } from '../public/find-insurers';
import { type InsurerOption, insurerOptions } from '../public/insurer-registry';
import { ProfileActions } from '../public/profile.actions';
import { selectInsuranceId, selectProfile } from '../public/profile.selectors';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { ShowWhenDirective } from '../widgets/show-when.directive';
import { TypeaheadComponent } from '@vylo/ui/pickers/typeahead.component';
import { debounceTime } from 'rxjs/operators';
import { AppVersionComponent } from './app-version.component';
import { LanguageRowComponent } from './language-row.component';

/** Who looks through the list once more has not decided yet. */
const SAVE_AFTER_MS = 2000;

/** What a guest can set. */
@Component({
  selector: 'vylo-profile-settings-guest',
  imports: [
    AppVersionComponent,
    ButtonComponent,
    LanguageRowComponent,
    PageFrameComponent,
    ReactiveFormsModule,
    ShowWhenDirective,
    TypeaheadComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './profile-settings-guest.page.html',
})
export class ProfileSettingsGuestComponent {
  private readonly store = inject(Store);
  private readonly insurerId = this.store.selectSignal(selectInsuranceId);

  protected readonly texts = injectTexts();
  protected readonly profile = this.store.selectSignal(selectProfile);
  protected readonly isPreview = this.store.selectSignal(selectIsPreviewUser);
  protected readonly insurers = insurerOptions;
  protected readonly findInsurers = findInsurers;
  /**
   * storedInsurer() runs while the fields are being set up and reads insurers and insurerId, so
   * both must stay declared above this one.
   */
  protected readonly insurance = new FormControl(this.storedInsurer(), Validators.required);

  constructor() {
    // Each change starts the wait anew: picks at 0 s and 1.5 s lead to one save at 3.5 s.
    // takeUntilDestroyed() without an argument needs the injection context of the constructor, and
    // it drops a wait still running when the page is destroyed.
    this.insurance.valueChanges
      .pipe(debounceTime(SAVE_AFTER_MS), takeUntilDestroyed())
      .subscribe(() => this.save());
  }

  /** What was chosen a moment ago counts, too. */
  ionViewWillLeave(): void {
    this.save();
    // Still dirty after save() means that the control holds no insurer, so the stored one is put
    // back. The reset sets off the timer once more, but by then the control is pristine and
    // nothing is written.
    if (this.insurance.dirty) this.insurance.reset(this.storedInsurer());
  }

  /** What still waits must not come after the reset. */
  protected resetApp(): void {
    this.save();
    this.store.dispatch(ProfileActions.resetAppClicked());
  }

  private save(): void {
    const insurerId = this.insurance.value?.id;
    // An emptied field does not erase the stored insurer, and a pristine one has nothing new, so a
    // timer that fires after an early save does no harm.
    if (!insurerId || this.insurance.pristine) return;
    const basicInsurance = { insurerId, confirmed: new Date().toISOString() };
    this.store.dispatch(ProfileActions.updateLocalGuestUserProfile({ userProfile: { basicInsurance } }));
    // Without this the timer would dispatch the same choice again after leaving or after the reset
    // of the app.
    this.insurance.markAsPristine();
  }

  private storedInsurer(): InsurerOption | null {
    return this.insurers.find(({ id }) => id === this.insurerId()) ?? null;
  }
}
