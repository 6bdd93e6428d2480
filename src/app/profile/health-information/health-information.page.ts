import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import type { AbstractControl } from '@angular/forms';
import { IonContent } from '@ionic/angular/ion-content';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { ProfileActions } from '../public/profile.actions';
import { selectIsProfileLoaded } from '../public/profile.selectors';
import { selectProfileRequestState } from '../public/profile.store';
import { type UserHealthForm, changedAnswers } from '../widgets/questionnaire/health-form';
import { HealthQuestionnaireComponent } from '../widgets/questionnaire/questionnaire.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import type { LeaveCheck } from '@vylo/identity/public/unsaved-changes.guard';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { MissingProfileComponent } from '../missing-profile.component';
import { injectSaveResult } from '../save-result';

/** What the user's health asks others to keep in mind, such as allergies. */
@Component({
  selector: 'vylo-profile-health-information',
  imports: [
    BlockBackDirective,
    ButtonComponent,
    HealthQuestionnaireComponent,
    IonContent,
    MissingProfileComponent,
    PageToolbarComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './health-information.page.html',
})
export class ProfileHealthInformationPage implements LeaveCheck {
  private readonly store = inject(Store);
  private readonly questions = inject(ModalHelperService);

  protected readonly texts = injectTexts();
  protected readonly request = this.store.selectSignal(selectProfileRequestState);
  protected readonly isLoaded = this.store.selectSignal(selectIsProfileLoaded);
  protected readonly form = signal<UserHealthForm | undefined>(undefined);
  private sent: AbstractControl[] = [];

  constructor() {
    // Nothing that was typed may get lost with a failed request.
    injectSaveResult().subscribe((isSaved) => {
      if (!isSaved) for (const control of this.sent) control.markAsDirty();
    });
  }

  vyloCanLeave(): ReturnType<LeaveCheck['vyloCanLeave']> {
    return this.form()?.dirty ? this.questions.openConfirmDiscardChanges() : true;
  }

  protected save(form: UserHealthForm): void {
    this.sent = Object.values(form.controls).filter(({ dirty }) => dirty);
    const userProfile = changedAnswers(form, ['height', 'weight', 'allergicMedicaments', 'takeMedicaments']);
    this.store.dispatch(ProfileActions.userProfileUpdated({ userProfile }));
    form.markAsPristine();
  }
}
