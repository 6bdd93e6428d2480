import { JsonPipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule } from '@angular/forms';
import { DateFormat } from '@vylo/core/dates/date-format';
import type { AppointmentHolderValue } from '@vylo/core/forms/appointment-holder-value';
import { injectTexts } from '@vylo/core/texts/texts';
import { AppointmentHolderComponent } from '@vylo/ui/choices/appointment-holder/appointment-holder.component';
import { CheckboxComponent } from '@vylo/ui/choices/checkbox.component';
import { ChipSelectorComponent } from '@vylo/ui/choices/chips/chip-selector.component';
import { ChipComponent } from '@vylo/ui/choices/chips/chip.component';
import { GenderComponent } from '@vylo/ui/choices/gender.component';
import { OptionSelectorComponent } from '@vylo/ui/choices/option-selector.component';
import { OptionComponent } from '@vylo/ui/choices/option.component';
import { RadioGroupComponent, type RadioOption } from '@vylo/ui/choices/radio-group.component';
import { RangeComponent } from '@vylo/ui/choices/range/range.component';
import { ToggleComponent } from '@vylo/ui/choices/toggle.component';
import { AppointmentTimeslotComponent } from '@vylo/ui/dates/appointment-timeslot.component';
import { DateSelectorComponent } from '@vylo/ui/dates/date-selector.component';
import { MonthCalendarComponent } from '@vylo/ui/dates/month-calendar.component';
import { addDays } from 'date-fns/addDays';
import { format } from 'date-fns/format';

@Component({
  selector: 'vylo-debug-choices',
  imports: [
    AppointmentHolderComponent,
    AppointmentTimeslotComponent,
    CheckboxComponent,
    ChipComponent,
    ChipSelectorComponent,
    DateSelectorComponent,
    GenderComponent,
    MonthCalendarComponent,
    JsonPipe,
    OptionComponent,
    OptionSelectorComponent,
    RadioGroupComponent,
    RangeComponent,
    ReactiveFormsModule,
    ToggleComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './debug-choices.component.html',
  styleUrl: './debug-section.scss',
  host: { class: 'stack' },
})
export class DebugChoicesComponent {
  protected readonly texts = injectTexts();
  protected readonly form = inject(NonNullableFormBuilder).group({
    consent: [false],
    treatment: [''],
    gender: ['f'],
    labels: [['family']],
    holder: [null as AppointmentHolderValue | null],
  });
  protected readonly treatments: RadioOption[] = [
    { label: 'Kontrolle', value: 'check', icon: 'vylo-essential-doctor' },
    { label: 'Impfung', value: 'vaccination', description: 'Dauert 10 Minuten.\nNüchtern erscheinen.' },
  ];
  protected readonly labels = [
    { id: 'family', name: 'Familie', color: '#cdeee2' },
    { id: 'allergy', name: 'Allergie', color: '#ffeec9' },
  ];
  protected readonly times = ['8:00', '8:30', '10:00', '14:15'];
  protected readonly time = signal('8:30');
  protected readonly addDays = addDays;
  protected readonly freeDays = [0, 1, 3, 4, 8, 20].map((days) =>
    format(addDays(new Date(), days), DateFormat.STORE),
  );
  protected readonly day = signal(this.freeDays[1]);
  protected readonly month = signal(format(new Date(), 'yyyy-MM'));
  protected readonly radius = signal(10);
  protected readonly kilometres = (value: number): string => `${value} km`;
  protected readonly isBiometricsOn = signal(false);
}
