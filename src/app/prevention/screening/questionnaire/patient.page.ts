import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectIsUserKnown } from '@vylo/profile/public/profile.selectors';
import { PatientFormComponent, createPatientForm } from '@vylo/symptomchecker/widgets/patient-form.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { PreventionActions } from '../../public/prevention.actions';

/** Asks of whom the questions speak. */
@Component({
  selector: 'vylo-prevention-patient',
  imports: [ButtonComponent, IonContent, PageToolbarComponent, PatientFormComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar
      defaultHref="/"
      [title]="texts().services.PREVENTIVE_CARE.title"
      [ionContent]="content"
    />
    <ion-content #content>
      <div class="flex-layout">
        @let answers = texts().common.answers;
        <h2>{{ texts().common.questions.affectedPerson }}</h2>
        <vylo-button
          type="secondary"
          [buttonText]="answers.forOtherMe"
          [loading]="!isUserKnown() || (isLeaving() && !isForOther())"
          (buttonClick)="startForMe()"
        />
        <vylo-button
          [type]="isForOther() ? 'primary' : 'secondary'"
          [buttonText]="answers.forOtherOther"
          (buttonClick)="isForOther.set(true)"
        />
        @if (isForOther()) {
          <vylo-patient-form isForOther [form]="form" [isBusy]="isLeaving()" (submitted)="startForOther()" />
        }
      </div>
    </ion-content>
  `,
})
export class PreventionPatientPage {
  private readonly router = inject(Router);
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  /** Who came by a link may be faster than their profile, with the age and gender in it. */
  protected readonly isUserKnown = this.store.selectSignal(selectIsUserKnown);
  protected readonly isLeaving = computed(() => this.router.currentNavigation() !== null);
  protected readonly isForOther = signal(false);
  protected readonly form = createPatientForm();

  protected startForMe(): void {
    this.isForOther.set(false);
    this.store.dispatch(PreventionActions.startForMe());
  }

  protected startForOther(): void {
    const { name, birthdate, gender } = this.form.getRawValue();
    if (gender) this.store.dispatch(PreventionActions.startForOther({ name, birthdate, gender }));
  }
}
