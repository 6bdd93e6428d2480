import { TitleCasePipe } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  booleanAttribute,
  inject,
  input,
  linkedSignal,
  output,
} from '@angular/core';
import type { Gender } from '@vylo/core/forms/appointment-holder-value';
import { injectTexts } from '@vylo/core/texts/texts';
import { FieldControl } from '@vylo/ui/fields/field-control';
import { OptionSelectorComponent } from './option-selector.component';
import { OptionComponent } from './option.component';

@Component({
  selector: 'vylo-gender',
  imports: [OptionComponent, OptionSelectorComponent, TitleCasePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <p class="label" [id]="field.id">
      {{ texts().common.user.gender }}
      @if (mandatory()) {
        <span aria-hidden="true">*</span>
      }
    </p>
    <vylo-option-selector role="group" [attr.aria-labelledby]="field.id">
      @for (gender of genders; track gender) {
        <vylo-option [selected]="chosen() === gender" (vyloClick)="choose(gender)">
          <span class="ring" [class.-chosen]="chosen() === gender"></span>
          {{ texts().common.user[names[gender]] | titlecase }}
        </vylo-option>
      }
    </vylo-option-selector>
  `,
  styleUrl: './gender.component.scss',
  hostDirectives: [FieldControl],
})
export class GenderComponent {
  protected readonly field = inject<FieldControl<Gender | null>>(FieldControl);
  protected readonly texts = injectTexts();
  protected readonly genders: readonly Gender[] = ['f', 'm'];
  protected readonly names = { f: 'genderFemale', m: 'genderMale' } as const;

  readonly value = input<Gender | null>('m');
  readonly mandatory = input(true, { transform: booleanAttribute });

  readonly setGender = output<Gender>();

  protected readonly chosen = linkedSignal(() => this.value());

  constructor() {
    this.field.written.subscribe((gender) => {
      this.field.report(gender);
      this.chosen.set(gender);
    });
  }

  protected choose(gender: Gender): void {
    this.chosen.set(gender);
    this.setGender.emit(gender);
    this.field.report(gender);
  }
}
