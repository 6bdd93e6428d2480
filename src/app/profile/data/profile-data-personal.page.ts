import { ChangeDetectionStrategy, Component, inject, viewChild } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { cleanFormValue } from '@vylo/core/forms/form-utils';
import { FormValidators } from '@vylo/core/forms/form-validators';
import { toTop } from '@vylo/core/navigation/to-top';
import { injectTexts } from '@vylo/core/texts/texts';
import { ProfileActions } from '../public/profile.actions';
import { selectProfile } from '../public/profile.selectors';
import { selectProfileRequestState } from '../public/profile.store';
import type { UserProfile } from '../public/user-profile';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { GenderComponent } from '@vylo/ui/choices/gender.component';
import { DateComponent } from '@vylo/ui/dates/date.component';
import { InputComponent } from '@vylo/ui/fields/input.component';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import type { LeaveCheck } from '@vylo/identity/public/unsaved-changes.guard';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { injectSaveResult } from '../save-result';
import { AddressCardComponent } from './address-card.component';
import { MissingAnswerComponent } from './missing-answer.component';

const { required } = Validators;

/** Starts with what the profile knows. */
const createPersonForm = (profile: Partial<UserProfile> = {}) =>
  new FormGroup({
    firstName: new FormControl(profile.firstName ?? '', [required, ...FormValidators.name]),
    lastName: new FormControl(profile.lastName ?? '', [required, ...FormValidators.name]),
    birthdate: new FormControl(profile.birthdate ?? '', [required, ...FormValidators.validBirthdate]),
    gender: new FormControl(profile.gender ?? null, required),
    address: new FormGroup({
      street: new FormControl(profile.street ?? null, FormValidators.street),
      zipCode: new FormControl(profile.zipCode ?? null, FormValidators.zip),
      city: new FormControl(profile.city ?? null, FormValidators.city),
    }),
  });

/** Where the user writes who he or she is. */
@Component({
  selector: 'vylo-profile-data-personal',
  imports: [
    AddressCardComponent,
    BlockBackDirective,
    ButtonComponent,
    DateComponent,
    GenderComponent,
    InputComponent,
    IonContent,
    IonFooter,
    MissingAnswerComponent,
    PageToolbarComponent,
    ReactiveFormsModule,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './profile-data-personal.page.html',
})
export class ProfileDataPersonalPage implements LeaveCheck {
  private readonly store = inject(Store);
  private readonly questions = inject(ModalHelperService);
  private readonly content = viewChild.required(IonContent);

  protected readonly texts = injectTexts();
  protected readonly request = this.store.selectSignal(selectProfileRequestState);
  protected readonly form = createPersonForm(this.store.selectSignal(selectProfile)());

  constructor() {
    this.form.markAllAsTouched();
    injectSaveResult().subscribe((isSaved) => {
      if (isSaved) this.form.markAsPristine();
    });
  }

  ionViewWillEnter(): void {
    // Any later it would move under the finger.
    toTop(this.content());
  }

  ionViewDidEnter(): void {
    this.store.dispatch(ProfileActions.profileDataPersonalPageEntered());
  }

  vyloCanLeave(): ReturnType<LeaveCheck['vyloCanLeave']> {
    // What is being saved can't be discarded any more.
    return this.form.pristine || this.request().loading || this.questions.openConfirmDiscardChanges();
  }

  protected save(): void {
    this.store.dispatch(ProfileActions.personalInformationUpdated({ userProfile: this.changes() }));
  }

  /** Only what the user has changed; an emptied field is really erased. */
  private changes(): Partial<UserProfile> {
    const { address, ...person } = this.form.controls;
    const changed = Object.entries({ ...person, ...address.controls }).filter(([, { dirty }]) => dirty);
    return cleanFormValue(Object.fromEntries(changed.map(([field, { value }]) => [field, value])));
  }
}
