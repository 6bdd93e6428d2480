import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectIsUserKnown } from '@vylo/profile/public/profile.selectors';
import { PatientFormComponent, createPatientForm } from '@vylo/symptomchecker/widgets/patient-form.component';
import { OptionSelectorComponent } from '@vylo/ui/choices/option-selector.component';
import { OptionComponent } from '@vylo/ui/choices/option.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { PreventionActions } from '../../public/prevention.actions';

/** Asks of whom the questions speak. */
@Component({
  selector: 'vylo-prevention-patient',
  imports: [OptionComponent, OptionSelectorComponent, PageFrameComponent, PatientFormComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame largeTitle defaultHref="/" [title]="texts().services.PREVENTIVE_CARE.title">
      @let answers = texts().common.answers;
      <h2 id="prevention-for">{{ texts().common.questions.affectedPerson }}</h2>
      <vylo-option-selector role="group" aria-labelledby="prevention-for">
        <vylo-option
          [label]="answers.forOtherMe"
          [disabled]="!isUserKnown()"
          [selected]="isLeaving() && !isForOther()"
          (vyloClick)="startForMe()"
        />
        <vylo-option
          [label]="answers.forOtherOther"
          [selected]="isForOther()"
          (vyloClick)="isForOther.set(true)"
        />
      </vylo-option-selector>
      @if (isForOther()) {
        <vylo-patient-form isForOther [form]="form" [isBusy]="isLeaving()" (submitted)="startForOther()" />
      }
    </vylo-page-frame>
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
    if (this.isLeaving()) return;
    this.isForOther.set(false);
    this.store.dispatch(PreventionActions.startForMe());
  }

  protected startForOther(): void {
    const { name, birthdate, gender } = this.form.getRawValue();
    if (gender) this.store.dispatch(PreventionActions.startForOther({ name, birthdate, gender }));
  }
}
