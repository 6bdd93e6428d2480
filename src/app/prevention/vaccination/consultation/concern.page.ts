import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { TextareaComponent } from '@vylo/ui/fields/textarea.component';
import { VaccinationConsultationActions } from '../../public/vaccination-consultation.actions';
import { selectConcern } from '../../public/vaccination-consultation.store';
import { ConsultationPageComponent } from './consultation-page.component';
import { fillFrom } from './question-forms';

const MAX_LENGTH = 100;

/** What the user wants to know, in a few words. */
@Component({
  selector: 'vylo-vaccination-consultation-concern',
  imports: [ConsultationPageComponent, ReactiveFormsModule, TextareaComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let words = texts().vaccination.consultation.concern;
    <vylo-consultation-page
      [heading]="words.title"
      defaultHref="/vaccination/services"
      [isIncomplete]="concern.invalid"
      (next)="goOn()"
    >
      <vylo-textarea
        [formControl]="concern"
        [label]="words.whatIsYourConcern"
        [placeholder]="words.examples"
        [rows]="4"
        [textAreaMaxLength]="maxLength"
        [forbiddenChars]="[]"
      />
    </vylo-consultation-page>
  `,
})
export class VaccinationConcernPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly maxLength = MAX_LENGTH;
  protected readonly concern = new FormControl('', {
    nonNullable: true,
    validators: [Validators.required, Validators.maxLength(MAX_LENGTH)],
  });

  constructor() {
    fillFrom(this.concern, this.store.selectSignal(selectConcern));
  }

  protected goOn(): void {
    this.store.dispatch(VaccinationConsultationActions.setConcern({ concern: this.concern.value }));
  }
}
