import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { cleanFormValue, formInvalidChanges } from '@vylo/core/forms/form-utils';
import { FormValidators } from '@vylo/core/forms/form-validators';
import { injectTexts } from '@vylo/core/texts/texts';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { selectProfile } from '@vylo/profile/public/profile.selectors';
import { VyloPlusActionType } from '@vylo/onboarding/public/upgrade-flow';
import type { UserProfile } from '@vylo/profile/public/user-profile';
import { VyloPlusHeaderComponent } from '@vylo/onboarding/widgets/vylo-plus-header.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { GenderComponent } from '@vylo/ui/choices/gender.component';
import { DateComponent } from '@vylo/ui/dates/date.component';
import { InputComponent } from '@vylo/ui/fields/input.component';
import { filter } from 'rxjs/operators';
import { VyloPlusService } from '../../upgrade/vylo-plus.service';
import { injectStepsToGo } from '../inject-steps-to-go';

const { required } = Validators;

/** Starts with what the profile knows. */
const createForm = ({ firstName, lastName, birthdate, gender }: Partial<UserProfile> = {}) =>
  new FormGroup({
    firstName: new FormControl(firstName ?? '', [required, ...FormValidators.name]),
    lastName: new FormControl(lastName ?? '', [required, ...FormValidators.name]),
    birthdate: new FormControl(birthdate ?? '', [required, ...FormValidators.validBirthdate]),
    gender: new FormControl(gender ?? null, required),
  });

/** Asks who the user is. */
@Component({
  selector: 'vylo-personal-details',
  imports: [
    ButtonComponent,
    DateComponent,
    GenderComponent,
    InputComponent,
    IonContent,
    IonFooter,
    ReactiveFormsModule,
    VyloPlusHeaderComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './personal-details.component.html',
})
export class PersonalDetailsComponent {
  private readonly relay = inject(VyloPlusService);
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly isSaving = signal(false);
  protected readonly stepsToGo = injectStepsToGo(VyloPlusActionType.PERSONAL_DETAILS);
  protected readonly form = createForm(this.store.selectSignal(selectProfile)());
  protected readonly isFormInvalid = toSignal(formInvalidChanges(this.form), {
    initialValue: this.form.invalid,
  });

  constructor() {
    const actions$ = inject(Actions).pipe(takeUntilDestroyed());
    actions$
      .pipe(
        ofType(ProfileActions.updateRegisteredUserProfileSucceeded),
        filter(({ originAction }) => originAction.type === ProfileActions.userProfileUpdated.type),
      )
      .subscribe(() => this.relay.finishAction());
    // What was typed stays for another try.
    actions$.pipe(ofType(ProfileActions.updateUserProfileFailed)).subscribe(() => this.isSaving.set(false));
    this.relay.updateHeader({
      nextButton: {
        textFn: ({ common }) => common.actions.continue,
        disabled: this.isFormInvalid,
        onClick: () => this.onSavePersonalData(),
      },
    });
  }

  protected onSavePersonalData(): void {
    if (this.form.invalid || this.isSaving()) return;
    this.isSaving.set(true);
    const userProfile = cleanFormValue(this.form.getRawValue());
    this.store.dispatch(ProfileActions.userProfileUpdated({ userProfile }));
  }
}
